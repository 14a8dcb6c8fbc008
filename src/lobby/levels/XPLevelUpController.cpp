#include "lobby/levels/XPLevelUpController.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Log.h"
#include "farm/scene/GameManager.h"
#include "lobby/levels/XPLevelNumber.h"
#include "lobby/levels/XPLevelUpButton.h"
#include "lobby/levels/XPLevelUpDoneView.h"
#include "server/HV_Requests.h"
#include "server/records/Account.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/PlayerActions.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpController, Component, defaultBadge)

void XPLevelUpController::OnStart() {
    if (!LoadGameData::exists()) return;  // no game data: this scene is about to be left
    const Shared<UserProfile> profile = AllAssetsData::instance()->userProfile;
    if (profile) userProfileXpPreLevel = profile->xpLvlPre;
    XPLevelNumber::ShowAll(standing);
    Run(GetXPLevelupStats());
    Run(GetXpConfigData());
    Listen(*onPlayerAction, [this](const CompletedAction&) { mustAskAgain = true; });
    StartRoutine(FollowActions());
}

/// Loads the level after the player has done something, but only once he has time, as a new level is celebrated at
/// once.
Routine XPLevelUpController::FollowActions() {
    constexpr double secondsBetween = 60;
    for (;;) {
        co_await Until([this] { return mustAskAgain && HasPlayerTime(); });
        mustAskAgain = false;
        Run(GetXPLevelupStats());
        co_await Seconds(secondsBetween);
    }
}

Task<> XPLevelUpController::GetXPLevelupStats() {
    const auto reply = co_await HV_Requests::instance()->GetProfileXPStats();
    if (!HasObject()) co_return;
    mustAskAgain |= !reply.result && !standing;
    if (!reply.success) co_return Log::Plain("{}", reply.statusMessage);
    if (!reply.result) co_return;
    standing = XPStanding::Find(*reply.result, defaultBadge);
    XPLevelUpButton::ShowAll(standing);
    XPLevelNumber::ShowAll(standing);
    if (!standing) co_return;
    const bool isNew = userProfileXpPreLevel < standing->current.level;
    mustAskAgain |= isNew && !HasPlayerTime();
    if (!CanXpLevelupPanelShow()) co_return;
    if (isNew && HasPlayerTime()) co_await ReportLevel(standing->current.level);
    if (HasObject() && levelToCelebrate == standing->current.level) RestartRoutine(congratulation, Congratulate());
}

Task<> XPLevelUpController::ReportLevel(int level) {
    const Response report = co_await HV_Requests::instance()->SendCurrentXpLevel(level);
    if (!report.success) co_return Log::Plain("{}", report.statusMessage);
    userProfileXpPreLevel = levelToCelebrate = level;
    if (const Shared<UserProfile> profile = AllAssetsData::instance()->userProfile) profile->xpLvlPre = level;
}

/// Waits until the player has time: he may have opened a panel while the level was being reported.
Routine XPLevelUpController::Congratulate() {
    co_await Until(HasPlayerTime);
    XPLevelUpDoneView::instance()->Show(standing->current);
    levelToCelebrate = 0;
}

/// True if a new level may be shown now. Otherwise it isn't reported either, and the next reply with the level tries
/// again.
bool XPLevelUpController::CanXpLevelupPanelShow() {
    const Shared<Farm> farm = LoadGameData::instance()->GetFarm();
    const bool hasLink =
        MobileAnalyticsService::exists() && MobileAnalyticsService::instance()->isDynamicLinkReceived();
    return GameManager::IsNoPanelOpen() && shownFarm == FarmType::PLAYER_FARM && !hasLink && farm &&
           !farm->name.empty();
}

Task<> XPLevelUpController::GetXpConfigData() {
    const auto reply = co_await HV_Requests::instance()->GetXPConfig();
    if (reply.success && reply.result) xpConfigData = *reply.result;
}

Task<bool> XPLevelUpController::GetXPLeaderboardsData() {
    const auto reply = co_await HV_Requests::instance()->GetXPLeaderboards();
    leaders = reply.success && reply.result ? *reply.result : std::vector<XPLeaderboard>();
    if (!leaders.empty()) co_return true;
    if (HasObject()) {
        PopupPanel::ShowToast(reply.success ? "Error occured while loading leaderboards data!" : reply.statusMessage,
                              PopupMessageType::FAILURE);
    }
    co_return false;
}

}  // namespace harvale
