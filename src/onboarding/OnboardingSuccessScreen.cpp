#include "onboarding/OnboardingSuccessScreen.h"

#include <array>

#include "core/ImageLoadHelper.h"
#include "onboarding/OnboardingLevels.h"
#include "onboarding/OnboardingManager.h"
#include "onboarding/OnboardingUIEvents.h"
#include "onboarding/TrialAssets.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

constexpr std::array levelNames{"first", "second", "third", "fourth"};
constexpr double mostSecondsToWait = 5;

}  // namespace

HARVALE_DEFINE_COMPONENT(OnboardingSuccessScreen, Panel, rewardProgress, unlockedAssetHeaderName, unlockedAssetCardName,
                         taskMessage, assetImage, taskRewardPanelHolder)

void OnboardingSuccessScreen::OnStart() {
    taskRewardPanelHolder->onClick.Add([this] { Close(); });
}

void OnboardingSuccessScreen::UpdateSuccessScreen(int level) {
    isStaticReward = false;
    ShowReward(level);
    Open();
    taskRewardPanelHolder->SetBusy(true);
    unlocking = CallLater(mostSecondsToWait, [this] { taskRewardPanelHolder->SetBusy(false); });
    Run(ReportCompletedLevel(level + 1));
}

void OnboardingSuccessScreen::ShowStaticRewardPanel() {
    isStaticReward = true;
    ShowReward(0);
    Open();
}

void OnboardingSuccessScreen::ShowReward(int level) {
    rewardProgress->Show(level + 1);
    taskMessage->SetText(fmt::format("Woohoo! Congratulations! You have completed the {} level of your onboarding.",
                                     levelNames[size_t(level)]));
    const std::vector<Trial_assets_data> gifts = TrialAssets::First(size_t(level) + 1);
    const bool hasGift = gifts.size() > size_t(level);
    unlockedAssetCardName->object().SetActive(hasGift);
    assetImage->object().SetActive(hasGift);
    unlockedAssetHeaderName->SetText(hasGift ? TrialAssets::Header(gifts.back()) : "Well done!");
    if (!hasGift) return;
    unlockedAssetCardName->SetText(TrialAssets::CardText(gifts.back()));
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(gifts.back().id);
    if (details) ImageLoadHelper::LoadImage(details->image, assetImage, 0, true);
}

/// Reports the task. If this fails, the player can go on after 5 s: the next task or the next visit sends it again.
Task<> OnboardingSuccessScreen::ReportCompletedLevel(int task) {
    const bool isTold = co_await OnboardingLevels::UpdatePlayerOnboardingLevel(task);
    if (!HasObject() || !isTold) co_return;
    CancelCall(unlocking);
    taskRewardPanelHolder->SetBusy(false);
}

void OnboardingSuccessScreen::OnClosing() {
    isStaticReward ? OnboardingUIEvents::instance()->NextInteraction()
                   : OnboardingManager::instance()->UpdateTaskList();
}

}  // namespace harvale
