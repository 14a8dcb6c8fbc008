#pragma once
/// Deposit addresses. Players have none until they make them on the page of the funds.

#include "localserver/game/Player.h"

namespace localserver {

/// The currency "*" asks for all of them.
bool HasDepositAddress(const Player& player, std::string_view currency);

}  // namespace localserver
