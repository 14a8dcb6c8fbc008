#pragma once
/// What the game asks of the lobby, behind which the own farm stands.

#include "core/ports/Port.h"

namespace harvale {

struct LobbyPort {
    Port<bool()> isInLobby{"isInLobby"};
    /// Back to the farm when the player is in the lobby.
    Port<void()> leaveLobby{"leaveLobby"};
    /// The same for the player who has just arrived: the lobby's own way to the farm.
    Port<void()> enterFarm{"enterFarm"};
};

inline LobbyPort lobbyPort;

}  // namespace harvale
