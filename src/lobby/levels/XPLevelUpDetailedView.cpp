#include "lobby/levels/XPLevelUpDetailedView.h"

#include "lobby/levels/LeaderboardCard.h"
#include "lobby/levels/XPLevelUpController.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpDetailedView, Panel, xpLevelUpDetailedBtn, leaderboardsDetailedBtn,
                         xpAboutDetailedBtn, tabs, ranks, leaderboardCards, loadingPanel, loadError, tryAgainBtn)

void XPLevelUpDetailedView::OnStart() {
    for (const Ref<Toggle>& tab : {xpLevelUpDetailedBtn, leaderboardsDetailedBtn, xpAboutDetailedBtn})
        tab->onChanged.Add([this](bool isOn) { OnTab(isOn); });
    tryAgainBtn->onClick.Add([this] { return LoadLeaderboard(); });
}

void XPLevelUpDetailedView::OnOpened() {
    if (const std::optional<XPStanding>& standing = XPLevelUpController::instance()->standing) {
        for (const Ref<XPRank>& rank : ranks) rank->Show(*standing);
    }
    xpLevelUpDetailedBtn->Set(true);
}

void XPLevelUpDetailedView::OnTab(bool isOn) {
    if (!isOn) return;
    StartRoutine(LockTabs());
    if (leaderboardsDetailedBtn->IsOn() && !isLeaderboardDataLoaded && !loads.IsUnderWay()) Run(LoadLeaderboard());
}

/// Ignores taps on the tabs for 0.7 s, while the page changes.
Routine XPLevelUpDetailedView::LockTabs() {
    tabs->takesTaps = false;
    co_await Seconds(0.7);
    tabs->takesTaps = true;
}

Task<> XPLevelUpDetailedView::LoadLeaderboard() {
    const Latest::Turn turn = loads.Begin(loadingPanel);
    loadError->SetActive(false);
    const bool isLoaded = co_await XPLevelUpController::instance()->GetXPLeaderboardsData();
    if (!turn.Counts()) co_return;
    isLeaderboardDataLoaded = isLoaded;
    loadError->SetActive(!isLoaded);
    int place = 0;
    leaderboardCards->Show<LeaderboardCard>(
        XPLevelUpController::instance()->leaders,
        [&place](LeaderboardCard& card, const XPLeaderboard& row) { card.SetupData(row, ++place); });
}

}  // namespace harvale
