#include "onboarding/ClaimRewardScreen.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/EngineAnalyticsManager.h"
#include "core/Cover.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/SceneNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/DateTime.h"
#include "onboarding/OnboardingManager.h"
#include "onboarding/OnboardingScript.h"
#include "onboarding/TrialAssets.h"
#include "session/DetailsOf.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"

namespace harvale {
namespace {

void Report(int step) {
    AnalyticsManager::MarkFtueStepComplete(step, OnBoardingType::COMPLETION_REWARDS_SCREEN);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ClaimRewardScreen, Panel, lotMoreScreen, congratulationsText, giftsMessage, toGiftsBtn,
                         claimRewardScreenAssetTexts, giftPictures, continueToFarmButton, retryButton,
                         claimScreenLoader)

void ClaimRewardScreen::OnStart() {
    toGiftsBtn->onClick.Add([this] { EnableClaimRewardScreen(); });
    for (const Ref<Button>& button : {continueToFarmButton, retryButton}) {
        button->onClick.Add([this] { return AddTrialAssetsToTheAccount(); });
    }
}

void ClaimRewardScreen::OpenLotMoreScreen() {
    Report(0);
    congratulationsText->SetText(FillSentence(congratulationsText->text(), {OnboardingManager::instance()->username}));
    lotMoreScreen->Open();
}

void ClaimRewardScreen::EnableClaimRewardScreen() {
    Report(1);
    lotMoreScreen->Close();
    const std::vector<Trial_assets_data> gifts = TrialAssets::First(claimRewardScreenAssetTexts.size());
    for (size_t i = 0; i < claimRewardScreenAssetTexts.size(); ++i) {
        const bool isGift = i < gifts.size();
        claimRewardScreenAssetTexts[i]->object().parent()->SetActive(isGift);
        if (!isGift) continue;
        claimRewardScreenAssetTexts[i]->SetText(TrialAssets::ListText(gifts[i]));
        ImageLoadHelper::LoadImage(DetailsOf(gifts[i].id)->image, giftPictures[i], 0, true);
    }
    giftsMessage->SetText(FillSentence(giftsMessage->text(), {std::to_string(TrialAssets::Days())}));
    Open();
}

// --- The claim -------------------------------------------------------------------------------------------------------

/// Reports the last level, for which the server gives the gifts. After a success, stores the number of this session.
Task<> ClaimRewardScreen::AddTrialAssetsToTheAccount() {
    Report(2);
    const Cover cover(claimScreenLoader);
    const bool isClaimed = co_await ReportMissingLevels();
    if (!HasObject()) co_return;
    if (!isClaimed) {
        continueToFarmButton->object().SetActive(false);
        co_return retryButton->object().SetActive(true);
    }
    Services::Settings().SetInteger(StoredSettingsConst::TRIAL_ASSETS_UNLOCKED_SESSION,
                                    EngineAnalyticsManager::SessionCounter());
    RebootPlayerFarm();
}

/// Sends all levels that the server lacks, and the last one in any case.
Task<bool> ClaimRewardScreen::ReportMissingLevels() {
    const int first = std::min(OnboardingLevel::OnServer() + 1, OnboardingLevel::complete);
    for (int level = first; level <= OnboardingLevel::complete; ++level) {
        const bool isTold = co_await OnboardingLevel::ReportToServer(level);
        if (!isTold) co_return false;
    }
    co_return true;
}

/// Reloads all data, which now have the gifts, and opens the player's own farm.
void ClaimRewardScreen::RebootPlayerFarm() {
    Report(3);
    Close();
    FarmInit::UpdateFarmToPlayer();
    const Ref<LoadGameData> loader = LoadGameData::instance();
    loader->UpdateTheDateOfCompletionOfOnboarding(HV_Timer::instance()->GetCurrentTime().Text());
    loader->EnableSceneTransitionLoadingPage();
    loader->onGameDataLoaded.AddWhile([self = Ref<Component>(this)] { return bool(self); },
                                      [] { World::Get().LoadScene(farmScene); });
    loader->ReloadGameData(false);
}

}  // namespace harvale
