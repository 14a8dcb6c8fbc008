#pragma once
/// The version of this program as a number, as the server expects it.

#include <optional>

namespace harvale {

/// 127 for "1.2.7". None when the version without its dots is no number.
std::optional<int> AppVersionNumber();

}  // namespace harvale
