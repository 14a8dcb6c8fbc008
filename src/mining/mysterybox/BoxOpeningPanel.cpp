#include "mining/mysterybox/BoxOpeningPanel.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "core/Panel.h"
#include "engine/scene/SceneFile.h"
#include "engine/world/ModelView.h"
#include "hud/LobbyController.h"
#include "mining/mysterybox/MysteryBoxItem.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

constexpr double secondsOfDark = 0.2;

}  // namespace

HARVALE_DEFINE_COMPONENT(BoxOpeningPanel, Component, holder, dark, flash, cardPanel, cardObj, rewardTitleText,
                         rewardNameText, rewardTypeText, rewardImage, closeBtn, disableObjects)

void BoxOpeningPanel::OnStart() {
    closeBtn->onClick.Add([this] { StartRoutine(CloseCard()); });
}

void BoxOpeningPanel::AssignDataRewardCard(const MysteryboxReward& reward, int level) {
    LobbyController::instance()->isStageTaken = true;
    const Shared<AssetDetails> asset = DetailsOf(reward.id);
    ImageLoadHelper::LoadImage(asset->image, rewardImage, 0, true);
    rewardTitleText->SetText("YOU RECEIVED " + asset->name);
    rewardNameText->SetText(fmt::format("<size=50>{}</size> {}", reward.qty, asset->name));
    rewardTypeText->SetText(asset->category);
    cardPanel->SetActive(false);
    flash->SetActive(false);
    dark->SetActive(true);
    holder->SetActive(true);
    StartRoutine(OpenStage(level));
}

Routine BoxOpeningPanel::OpenStage(int level) {
    co_await Seconds(secondsOfDark);
    for (const Ref<GameObject>& covering : disableObjects) covering->SetActive(false);
    stage = SceneFile::Make("mining/mysterybox/Stage");
    const Ref<ModelView> chest = stage->GetComponentInChildren<ModelView>();
    chest->SetModel(MysteryBoxItem::ChestOf(level));
    chest->GetComponent<Animator>()->SetTrigger("Open");
    dark->SetActive(false);
}

Routine BoxOpeningPanel::OpenCard() {
    constexpr double secondsOfFlash = 0.5, secondsUntilCard = 0.7;
    flash->SetActive(true);
    co_await Seconds(secondsOfFlash);
    flash->SetActive(false);
    cardObj->GetComponent<CanvasGroup>()->isLeaving = false;
    cardPanel->SetActive(true);
    co_await Seconds(secondsUntilCard);
    cardObj->SetTrigger("ScaleOne");
}

/// Closes the card and shows the open panels again. The page of mystery boxes then reloads how many are left.
Routine BoxOpeningPanel::CloseCard() {
    constexpr double secondsToShrink = 0.8;
    cardObj->GetComponent<CanvasGroup>()->isLeaving = true;
    cardObj->SetTrigger("ScaleZero");
    co_await Seconds(secondsToShrink);
    dark->SetActive(true);
    co_await Seconds(secondsOfDark);
    holder->SetActive(false);
    GameObject::Destroy(stage);
    LobbyController::instance()->isStageTaken = false;
    for (const Ref<GameObject>& covering : disableObjects) {
        covering->SetActive(covering->GetComponentInParent<Panel>()->isOpened);
    }
}

}  // namespace harvale
