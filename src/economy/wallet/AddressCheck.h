#pragma once
/// Checks whether an address is valid in its network.

#include <string>

#include "engine/scene/Coroutine.h"

namespace harvale {

/// Returns false also if the check's server can't be reached, and for networks that the wallet doesn't know.
Task<bool> IsAddressValid(const std::string& address, const std::string& network);

constexpr const char* wrongAddress = "Selected address is not matching with selected wallet network";

}  // namespace harvale
