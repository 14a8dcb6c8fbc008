#pragma once
/// The player's level alone, on a text. Hidden while it isn't known, and the button below it is off.

#include "engine/scene/Component.h"
#include "lobby/levels/XPStanding.h"

namespace harvale {

class XPLevelNumber : public Component {
    HARVALE_COMPONENT(XPLevelNumber)
public:
    static void ShowAll(const std::optional<XPStanding>& standing);
};

}  // namespace harvale
