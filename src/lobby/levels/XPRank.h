#pragma once
/// Shows the player's level with the ones before and after it, and his progress.

#include "lobby/levels/XPLevelStat.h"
#include "lobby/levels/XPStanding.h"

namespace harvale {

class XPRank : public Component {
    HARVALE_COMPONENT(XPRank)
public:
    void Show(const XPStanding& standing);

private:
    Needed<XPLevelStat> prevStat, currStat, nextStat;
    Needed<Text> startXpPointsText, endXpPointsText, levelProgressText;
    Needed<Image> filling;
};

}  // namespace harvale
