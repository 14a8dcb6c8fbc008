#include "minigames/fishing/FisherMan.h"

#include "engine/world/ModelView.h"
#include "minigames/fishing/FishingPointManager.h"
#include "minigames/fishing/GrabFishing.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FisherMan, Component, baitObject, baitMaterial)

void FisherMan::BaitChange(int level) {
    constexpr int bestBait = FishingPointManager::MAX_REEL_LEVEL - 1;
    if (FishingPointManager::instance()->rules.isSpeed) level = bestBait;
    GrabFishing::instance()->baitLevel = level + 1;
    const Ref<GameObject> bait = baitObject ? baitObject->Part("bait") : nullptr;
    if (!bait || size_t(level) >= baitMaterial.size()) return;
    bait->SetActive(true);
    bait->GetComponent<MeshView>()->OwnMaterial().color = baitMaterial[size_t(level)];
}

}  // namespace harvale
