#pragma once
/// Whole files in one go. A write is seen complete or not at all, also when the program or the machine stops in the
/// middle.

#include <optional>
#include <string>
#include <string_view>

namespace harvale {

enum class Readers { Everyone, OwnerOnly };

/// None when there is no such file or it cannot be read.
std::optional<std::string> ReadFile(const std::string& path);
/// False, with a line in the log, when the new content could not be stored; the old file is then untouched. Links,
/// pipes and devices are written to, never replaced.
bool WriteFile(const std::string& path, std::string_view content, Readers readers = Readers::Everyone);
/// Renames a file that nobody can read, so that nothing writes over it. Gives its new name, or none when that failed.
std::optional<std::string> KeepAside(const std::string& path);

}  // namespace harvale
