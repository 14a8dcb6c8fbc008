/*
 * Puts the level that a caller passes in on its widgets, and keeps no copy.
 */
#include "lobby/levels/XPLevelStat.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelStat, Component, badgeImage, levelNoText, leagueText)

void XPLevelStat::Show(const std::string& badgeUrl, int level, const std::string& league) {
    // The badge is optional, unlike the two texts.
    if (badgeImage) ImageLoadHelper::LoadImage(badgeUrl, badgeImage, 0, true);
    levelNoText->SetText(std::to_string(level));
    leagueText->SetText(league);
}

}  // namespace harvale
