#pragma once
/// The last link into the game that the player has opened, until the game has followed it.

#include "core/ports/Port.h"

namespace harvale {

struct LinksPort {
    Port<bool()> hasReceivedLink{"hasReceivedLink"};
    /// True if the link leads to a tournament or to the fishing game. The game then goes there before it shows the
    /// farm, unless the farm still needs a name.
    Port<bool()> isGoingFishing{"isGoingFishing"};
    /// Opens the job that the link names, if any.
    Port<void()> openSharedJob{"openSharedJob"};
};

inline LinksPort linksPort;

}  // namespace harvale
