#pragma once
/// An empty folder that is deleted together with this object.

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
