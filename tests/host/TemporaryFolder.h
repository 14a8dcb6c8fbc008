#pragma once
/// A folder of its own for one test, gone with it.

#include <stdlib.h>

#include <filesystem>
#include <string>

namespace harvale {

struct TemporaryFolder {
    std::string path = std::filesystem::temp_directory_path() / "harvale-test-XXXXXX";

    TemporaryFolder() { mkdtemp(path.data()); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};

}  // namespace harvale
