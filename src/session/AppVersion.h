#pragma once
/// The version of this program as the server counts it.

#include <optional>

namespace harvale {

/// 127 for "1.2.7"; none for a version that is no number without its dots.
std::optional<int> AppVersionNumber();

}  // namespace harvale
