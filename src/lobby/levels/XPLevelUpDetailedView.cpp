#include "lobby/levels/XPLevelUpDetailedView.h"

#include "engine/text/Numbers.h"
#include "hud/Lobby.h"
#include "lobby/levels/LeaderboardCard.h"
#include "lobby/levels/XPLevelUpController.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpDetailedView, Panel, xpLevelUpDetailedBtn, leaderboardsDetailedBtn,
                         xpAboutDetailedBtn, tabs, prevStat, currStat, nextStat, startXpPointsText, endXpPointsText,
                         levelProgressText, filling, leaderboardCards, loadingPanel, tryAgainBtn)

RegisteredPanel XPLevelUpDetailedView::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.refusesActionPopups = entry.closesActionPopups = false;
    return entry;
}

void XPLevelUpDetailedView::OnStart() {
    Panel::OnStart();
    for (const Ref<Toggle>& tab : {xpLevelUpDetailedBtn, leaderboardsDetailedBtn, xpAboutDetailedBtn})
        tab->onChanged.Add([this](bool isOn) { OnTab(isOn); });
    tryAgainBtn->onClick.Add([this] { Run(LoadLeaderboard()); });
}

void XPLevelUpDetailedView::OnOpened() {
    SetupXPLevelUPData();
    xpLevelUpDetailedBtn->Set(true);
}

void XPLevelUpDetailedView::SetupXPLevelUPData() {
    const std::optional<XPStanding>& standing = XPLevelUpController::instance()->standing;
    if (!standing) return;
    const auto show = [](const Ref<XPLevelStat>& stat, const XPStats& level) {
        stat->Show(level.badge_url, level.level, level.league);
    };
    const auto points = [](double value) { return Lobby::ConvertToDecimals(RoundHalfEven(value), true) + " XP"; };
    const XPStats &previous = standing->previous, &current = standing->current;
    show(prevStat, previous);
    show(currStat, current);
    if (standing->next) show(nextStat, *standing->next);
    prevStat->object().SetActive(previous.level != 0);
    nextStat->object().SetActive(standing->next.has_value());
    startXpPointsText->SetText(points(previous.tpoints));
    endXpPointsText->SetText(points(current.tpoints));
    levelProgressText->SetText(Lobby::ConvertToDecimals(current.cpoints, false) + " / " +
                               Lobby::ConvertToDecimals(current.tpoints, false));
    filling->SetFillAmount(standing->Progress());
}

void XPLevelUpDetailedView::OnTab(bool isOn) {
    if (!isOn) return;
    StartRoutine(LockTabs());
    if (leaderboardsDetailedBtn->IsOn() && !isLeaderboardDataLoaded && !isLoading) Run(LoadLeaderboard());
}

/// A second tap while the page changes is ignored.
Routine XPLevelUpDetailedView::LockTabs() {
    tabs->interactable = false;
    co_await Seconds(0.7);
    tabs->interactable = true;
}

Task<> XPLevelUpDetailedView::LoadLeaderboard() {
    isLoading = true;
    loadingPanel->SetActive(true);
    tryAgainBtn->object().SetActive(false);
    const bool isLoaded = co_await XPLevelUpController::instance()->GetXPLeaderboardsData();
    if (!HasObject()) co_return;
    isLoading = false;
    isLeaderboardDataLoaded = isLoaded;
    loadingPanel->SetActive(false);
    tryAgainBtn->object().SetActive(!isLoaded);
    int place = 0;
    leaderboardCards->Show<LeaderboardCard>(
        XPLevelUpController::instance()->leaders,
        [&place](LeaderboardCard& card, const XPLeaderboard& row) { card.SetupData(row, ++place); });
}

}  // namespace harvale
