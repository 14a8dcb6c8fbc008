#pragma once
/// What the game asks of the lobby, the screen in front of the player's own farm.

#include "core/ports/Port.h"

namespace harvale {

struct LobbyPort {
    Port<bool()> isInLobby{"isInLobby"};
    /// Goes back to the farm if the player is in the lobby.
    Port<void()> leaveLobby{"leaveLobby"};
    /// In the lobby, does the same as a tap on its farm button: also raises `Lobby::onGoneToFarm`.
    Port<void()> enterFarm{"enterFarm"};
};

inline LobbyPort lobbyPort;

}  // namespace harvale
