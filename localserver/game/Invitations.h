#pragma once
/// Players invite friends with their code. A friend who has finished the tutorial brings the inviter the next stage of
/// a ladder of rewards.

#include "localserver/game/Player.h"

namespace localserver {

/// The player has finished the tutorial. Nothing happens the second time, without an inviter, or after 30 days.
void ThankInviter(World& world, Player& invited);

}  // namespace localserver
