#pragma once
/// Shows only the number of the player's level, on a text. While the level is unknown, the text is hidden and the
/// button around it disabled.

#include "engine/scene/Component.h"
#include "lobby/levels/XPStanding.h"

namespace harvale {

class XPLevelNumber : public Component {
    HARVALE_COMPONENT(XPLevelNumber)
public:
    static void ShowAll(const std::optional<XPStanding>& standing);
};

}  // namespace harvale
