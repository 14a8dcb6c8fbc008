#include "minigames/fishing/GrabFishing.h"

#include "core/FishingAudioManager.h"
#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "engine/text/Text.h"
#include "engine/world/Collider.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FisherMan.h"
#include "minigames/fishing/FishingPointManager.h"
#include "minigames/fishing/FishingSceneConst.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrabFishing, Component, baitLevel, hookFishEnd)

namespace {

constexpr const char* baitTooWeak = "You need {} bait to catch a {} fish";

/// The message for a fish that needs larger bait. In capitals, like some other messages of mini-games.
std::string WhatIsMissing(int fishLevel) {
    const bool isBig = fishLevel >= 3;
    return ToUpper(fmt::format(baitTooWeak, isBig ? "medium" : "small", isBig ? "big" : "medium"));
}

}  // namespace

void GrabFishing::OnTriggerEnter(Component& collider) {
    if (HookThrow::instance()->IsCarrying()) return;
    if (!FishingPointManager::instance()->isGameStarted) return HookThrow::instance()->StartAutoPull();
    if (collider.object().tag() != FishingSceneConst::FISH_TAG) return;
    const Ref<FishAi> fish = collider.GetComponent<FishAi>();
    const Ref<FishAiManager> manager = FishAiManager::instance();
    const int fishLevel = manager->GetFishLevel(fish->GetFishId());
    if (baitLevel < fishLevel) return Refuse(fishLevel);
    if (!manager->GetIsFishCaught(fish->GetFishId(), fish->GetObjectInstanceId())) Catch(*fish, fishLevel);
}

void GrabFishing::Refuse(int fishLevel) {
    FisherMan::instance()->BaitChange(0);
    LakeUi::instance()->ResetBaitDisplay();
    HookThrow::instance()->StartAutoPull();
    PopupPanel::instance()->SetMiniNotification(WhatIsMissing(fishLevel), PopupMessageType::WARNING);
}

void GrabFishing::Catch(FishAi& fish, int fishLevel) {
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    logs->hookFishTouchTime = HV_Timer::instance()->GetCurrentTime();
    logs->hookFishTouchPosition = fish.transform().Position();

    fish.object().SetTag("Untagged");
    fish.GetComponent<BoxCollider>()->SetEnabled(false);
    const int id = fish.GetFishId(), objectId = fish.GetObjectInstanceId();
    const Ref<FishAiManager> manager = FishAiManager::instance();
    manager->SetFishCaught(id, objectId);
    manager->SetFishMouth(id, objectId, hookFishEnd);
    manager->SetGrabbingPoint(id, objectId, object().Child(0));

    GetComponent<BoxCollider>()->SetEnabled(false);
    FishingAudioManager::instance()->Play(FishingAudioManager::FISH_CAUGHT_SOUND);
    FishingPointManager::instance()->capturedFish = fish.object();
    FishingPointManager::instance()->UpdateFishReelSpeed(fishLevel);
}

}  // namespace harvale
