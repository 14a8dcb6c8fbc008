#pragma once
/// Deposit addresses. Players who sign up have none until they make them on the web page "pages/funds".

#include "localserver/game/Player.h"

namespace localserver {

/// True when the player has a deposit address for this currency, or for all currencies with "*".
bool HasDepositAddress(const Player& player, std::string_view currency);

}  // namespace localserver
