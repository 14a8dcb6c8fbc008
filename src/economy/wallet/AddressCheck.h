#pragma once
/// Whether money can be sent to an address at all.

#include <string>

#include "engine/scene/Coroutine.h"

namespace harvale {

/// Asks the network's own service. One that cannot be reached, or a network that the wallet doesn't know, means no.
Task<bool> IsAddressValid(const std::string& address, const std::string& network);

constexpr const char* wrongAddress = "Selected address is not matching with selected wallet network";

}  // namespace harvale
