#include "notify_analytics/nudges/InAppComManager.h"

#include <algorithm>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "core/constants/PanelNames.h"
#include "core/ports/News.h"
#include "core/ports/ShownFarm.h"
#include "farm/scene/FarmSetup.h"
#include "notify_analytics/nudges/NudgeChecks.h"
#include "server/Deployment.h"
#include "session/SessionEvents.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {
namespace {

constexpr double secondsUntilFirstLook = 60, secondsBetweenLooks = 5;
constexpr int nudgesForEachPlayer = 2;
constexpr int interactionDiffTime = 10;  // seconds without a touch

/// True on the player's own farm: nudges are about it, and only its scene has the news panel that keeps them.
bool IsOnOwnFarm() {
    return shownFarm == FarmType::PLAYER_FARM && FarmSetup::exists() && FarmSetup::instance()->isFarmCropsLoaded;
}

void Report(const char* event, const Nudge& nudge) {
    MobileAnalyticsService::instance()->LogEvent(event, nudge.category);
}

void Answer(const Nudge& nudge) {
    Report(AnalyticsConst::IN_APP_RESPONSE_OKAY_CLICKED, nudge);
    RememberAnswer(nudge);
}

void ExecuteBtn1CallBack(const Nudge& nudge) {
    Answer(nudge);
    PopupPanel::instance()->Close();
    nudge.act();
}

/// Opens the article of the nudge's second button. Without an article, that button only closes the notice.
void ExecuteBtn2CallBack(const Nudge& nudge) {
    Report(AnalyticsConst::IN_APP_RESPONSE_BTN2_CLICKED, nudge);
    if (!*nudge.otherButton) return;
    RememberAnswer(nudge);
    WebView::instance()->OpenWebView("Harvale", Deployment::Current().healthArticle);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(InAppComManager, Component)

void InAppComManager::OnStart() {
    BeginAnew();
    Listen(*onSignOut, [this] { BeginAnew(); });
    Listen(*onCloseClickedInAppComs, [this] { OnCloseBtnClicked(); });
    CallEvery(secondsUntilFirstLook, secondsBetweenLooks, [this] { ExecuteRecurring(); });
}

void InAppComManager::BeginAnew() {
    inAppComItemList.clear();
    for (const Nudge& nudge : AllNudges()) inAppComItemList.push_back(&nudge);
    nudgesLeft = nudgesForEachPlayer;
    selectedCategory = nullptr;
}

void InAppComManager::ExecuteRecurring() {
    if (PanelRegistry::IsOpen(PanelNames::FARM_INTRO)) return;
    if (nudgesLeft > 0 && IsOnOwnFarm() && IsPlayerIdle(interactionDiffTime) && !IsAnyActiveTasks()) ExecuteQueue();
}

/// Shows the first nudge that is due. Calls `StartWaitingForOffers` each time: another player may have signed in.
void InAppComManager::ExecuteQueue() {
    StartWaitingForOffers();
    const auto next = std::ranges::find_if(inAppComItemList, [](const Nudge* nudge) { return CheckCondition(*nudge); });
    if (next == inAppComItemList.end()) return;
    ShowPopUp(**next);
    inAppComItemList.erase(next);
    --nudgesLeft;
}

void InAppComManager::ShowPopUp(const Nudge& nudge) {
    selectedCategory = &nudge;
    PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::CUSTOM,
                                          .title = nudge.title,
                                          .bdy = nudge.body,
                                          .actBtnTxt = nudge.button,
                                          .lrnBtnTxt = nudge.otherButton,
                                          .callBack1 = [&nudge] { ExecuteBtn1CallBack(nudge); },
                                          .callBack2 = [&nudge] { ExecuteBtn2CallBack(nudge); },
                                          .isOver = [&nudge] { return !nudge.isDue(); }});
    Report(AnalyticsConst::IN_APP_POPUP_SHOWN, nudge);
}

/// Counts as an answer, too: the player has closed the stack of messages by a tap beside it.
void InAppComManager::OnCloseBtnClicked() {
    if (selectedCategory) Answer(*selectedCategory);
}

}  // namespace harvale
