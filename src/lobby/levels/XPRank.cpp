#include "lobby/levels/XPRank.h"

#include "engine/text/Numbers.h"
#include "hud/Lobby.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPRank, Component, prevStat, currStat, nextStat, startXpPointsText, endXpPointsText,
                         levelProgressText, filling)

void XPRank::Show(const XPStanding& standing) {
    const auto show = [](const Ref<XPLevelStat>& stat, const XPStats& level) {
        stat->Show(level.badge_url, level.level, level.league);
    };
    const auto points = [](double value) { return Lobby::ConvertToDecimals(RoundHalfEven(value), true) + " XP"; };
    const XPStats &previous = standing.previous, &current = standing.current;
    show(prevStat, previous);
    show(currStat, current);
    if (standing.next) show(nextStat, *standing.next);
    prevStat->object().SetActive(previous.level != 0);
    nextStat->object().SetActive(standing.next.has_value());
    startXpPointsText->SetText(points(previous.tpoints));
    endXpPointsText->SetText(points(current.tpoints));
    levelProgressText->SetText(standing.Points());
    filling->SetFillAmount(standing.Progress());
}

}  // namespace harvale
