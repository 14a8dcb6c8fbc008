#pragma once
/// A link from outside that brought the player here and waits to be followed.

#include "core/ports/Port.h"

namespace harvale {

struct LinksPort {
    Port<bool()> hasReceivedLink{"hasReceivedLink"};
    /// It leads to a tournament or to the fishing game, which go before the farm.
    Port<bool()> isGoingFishing{"isGoingFishing"};
    /// Opens the job that it names, if it names one.
    Port<void()> openSharedJob{"openSharedJob"};
};

inline LinksPort linksPort;

}  // namespace harvale
