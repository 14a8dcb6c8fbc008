#pragma once
/// Players invite friends with their code. A friend who has finished the tutorial brings the inviter the next stage of
/// a ladder of rewards.

#include "localserver/game/Player.h"

namespace localserver {

/// Rewards the inviter of a player who has finished the tutorial. Does nothing the second time, without an inviter, or
/// when the account is older than 30 days.
void ThankInviter(World& world, Player& invited);

}  // namespace localserver
