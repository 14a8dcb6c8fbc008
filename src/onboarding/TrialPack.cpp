#include "onboarding/TrialPack.h"

#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "core/HV_Timer.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/ProcessValue.h"
#include "hud/sharing/SocialPanel.h"
#include "onboarding/TrialAssets.h"
#include "server/records/Account.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {
namespace {

enum TrialScreen { NONE = -1, EXPIRY, STARTER_PACK, EXPIRED };
constexpr double secondsUntilReminder = 2;

/// When the player completed the tutorial, as the server writes it; "" if he hasn't.
std::string TutorialEnd() {
    const SharedList<HV_PlayerSettings> settings = LoadGameData::instance()->GetPlayerSettings();
    const HV_PlayerSettings* level = FindBy(*settings, &HV_PlayerSettings::name, LoadGameData::ONBOARDING_LEVEL);
    return level && OnboardingLevel::OnServer() == OnboardingLevel::complete ? level->updatedAt : "";
}

int DaysLeft(const std::string& tutorialEnd) {
    return TrialAssets::Days() - HV_Timer::instance()->GetCurrentTimeDiffInDays(tutorialEnd);
}

TrialScreen ScreenFor(int daysLeft) {
    if (daysLeft == 2) return STARTER_PACK;
    if (daysLeft == 1) return EXPIRY;
    const bool hasJustEnded = daysLeft == 0 || daysLeft == -1;
    return hasJustEnded && !TrialPack::IsAnyPacksPurchased() ? EXPIRED : NONE;
}

void Report(const char* answer) {
    AnalyticsManager::StarterPackUIInteractionEvent("Starter_pack_popup_01", answer, "Farmscreen");
}

/// The routine of `TakeGiftsAway`. It runs on the loader, because the player may be at the lake when the gifts end.
ProcessValue<RoutineId> giftsEnd;

/// Waits until the server has taken the gifts back, then reloads farm and balances. The fields go first, so that nobody
/// buys seeds for them.
Routine TakeGiftsAway(std::string tutorialEnd) {
    co_await Until([&] { return DaysLeft(tutorialEnd) < 1; });
    co_await LoadGameData::instance()->Renew(FarmList::Positions);
    co_await LoadGameData::instance()->ReloadAssetsBalance();
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(TrialPack, Component, (Close, OpenStore, OpenPacksInShop, OpenSocialPanel),
                                      trialPackScreen, expiryPanelContent, btnBuyAssets, currentScreenIndex)

bool TrialPack::IsAnyPacksPurchased() {
    return AllAssetsData::instance()->GetTotalBal(AssetIds::SMALL_CROP_LAND) > 0;
}

void TrialPack::OnStart() {
    btnBuyAssets->onClick.Add([this] { OpenPacksInShop(); });
    if (shownFarm != FarmType::PLAYER_FARM || !LoadGameData::exists()) return;
    const std::string tutorialEnd = TutorialEnd();
    if (tutorialEnd.empty()) return;
    StartRoutine(DisplayTrialPackExpiryPopup(tutorialEnd));
    if (DaysLeft(tutorialEnd) > 0) LoadGameData::instance()->RestartRoutine(*giftsEnd, TakeGiftsAway(tutorialEnd));
}

/// Shows the reminder that is due. If the player has just come from the practice farm, it waits for the end of the
/// intro.
Routine TrialPack::DisplayTrialPackExpiryPopup(std::string tutorialEnd) {
    co_await Seconds(secondsUntilReminder);
    co_await Until([] { return !FarmInit::isRedirectionFromRoseFarm && IsPlayerFree(); });
    const int daysLeft = DaysLeft(tutorialEnd);
    expiryPanelContent->SetText(fmt::format(
        "Your 7-day trial pack is expiring {}days.! Head to the shop and buy some assets to continue playing.",
        daysLeft));
    changeScreen(ScreenFor(daysLeft));
    if (daysLeft < 1) co_return;
    co_await Until([&] { return DaysLeft(tutorialEnd) < 1 && IsPlayerFree(); });
    changeScreen(ScreenFor(0));
}

void TrialPack::changeScreen(int screen) {
    if (currentScreenIndex == STARTER_PACK) Report("Cancel");
    currentScreenIndex = screen;
    for (const Ref<Panel>& other : trialPackScreen) other->Close();
    if (screen != NONE) trialPackScreen[size_t(screen)]->Open();
}

void TrialPack::OpenStore() {
    OpenPacksInShop();
    Report("Buy");
}

void TrialPack::OpenPacksInShop() {
    Close();
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::SHOP_PACKS);
}

void TrialPack::OpenSocialPanel() {
    Close();
    SocialPanel::instance()->Open();
}

}  // namespace harvale
