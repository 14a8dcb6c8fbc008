#pragma once
/// Reads and writes whole files. A write takes effect completely or not at all, even when the program or the machine
/// stops in the middle.

#include <optional>
#include <string>
#include <string_view>

namespace harvale {

enum class Readers { Everyone, OwnerOnly };

/// None when there is no such file or it cannot be read.
std::optional<std::string> ReadFile(const std::string& path);
/// False, with a line in the log, when the new content could not be stored; the old file is then untouched. Links,
/// pipes and devices are written to, never replaced, except for a link that neither the player nor root has made.
bool WriteFile(const std::string& path, std::string_view content, Readers readers = Readers::Everyone);
/// Renames a damaged file, so that nothing writes over it. Returns its new name, or none when that failed.
std::optional<std::string> RenameDamagedFile(const std::string& path);

}  // namespace harvale
