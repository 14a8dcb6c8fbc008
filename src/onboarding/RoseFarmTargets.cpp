#include "onboarding/RoseFarmTargets.h"

#include <algorithm>

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "farm/scene/Barn.h"
#include "farm/scene/FarmSetup.h"
#include "onboarding/OnboardingConst.h"
#include "onboarding/OnboardingScript.h"
#include "session/AssetIds.h"
#include "session/practice/RoseFarmSetup.h"

namespace harvale {
namespace {

template <class Test>
Ref<GameObject> FirstOf(const FarmSetup::Objects& objects, Test test) {
    const auto found =
        std::ranges::find_if(objects, [&](const Ref<GameObject>& object) { return object && test(*object); });
    return found == objects.end() ? nullptr : *found;
}

Ref<GameObject> FirstPlot(bool isTree, Crop::State state) {
    return FirstOf(FarmSetup::instance()->GetPlacedObjects(), [&](const GameObject& object) {
        const Ref<Crop> plot = object.GetComponent<Crop>();
        return plot && plot->isTree == isTree && plot->GetState() == state;
    });
}

Ref<GameObject> FirstBuilding(AssetType type) {
    for (const Ref<PlacedAsset>& building :
         RoseFarmSetup::instance()->object().GetComponentsInChildren<PlacedAsset>()) {
        if (building->info.type == type) return building->object();
    }
    return {};
}

}  // namespace

Ref<GameObject> RoseFarmTargets::Of(const OnboardingInteraction& step) {
    if (!step.isGameObjectInteraction || !FarmSetup::exists()) return {};
    if (step.assetId == AssetIds::CROP_LAND_1X1) return GetCropLandGameObject(step.assetState);
    if (step.assetId == AssetIds::BANANA_TREE) return GetTreeReadyForWaterGameObject();
    if (step.assetId == OnboardingConst::SHED) return GetYetToFeedShedGameObject();
    if (step.assetId == OnboardingConst::HVX_MACHINE_ONBOARDING_JSON_ID) return GetHVXMachineObject();
    if (step.assetId == OnboardingConst::BARN) return GetBarnGameObject();
    return GetStorageGameObjectByID(step.assetId);
}

Ref<GameObject> RoseFarmTargets::GetCropLandGameObject(int state) {
    switch (state) {
        case RoseFarmAssetStateConst::CROPLAND_STATE_READY_TO_HARVEST:
            return FirstPlot(false, Crop::State::Ripe);
        case RoseFarmAssetStateConst::CROPLAND_STATE_INPROGRESS:
            return FirstPlot(false, Crop::State::Growing);
        case RoseFarmAssetStateConst::CROPLAND_STATE_SEEDED:
            return FirstPlot(false, Crop::State::Dry);
        case RoseFarmAssetStateConst::CROPLAND_STATE_EMPTY:
            return FirstPlot(false, Crop::State::Empty);
    }
    return {};
}

Ref<GameObject> RoseFarmTargets::GetTreeReadyForWaterGameObject() {
    return FirstPlot(true, Crop::State::Dry);
}

Ref<GameObject> RoseFarmTargets::GetYetToFeedShedGameObject() {
    return FirstOf(FarmSetup::instance()->GetShedObjects(), [](const GameObject& object) {
        const Ref<AnimalShelter> shed = object.GetComponent<AnimalShelter>();
        return shed && shed->GetFeedStatus() == AnimalShelter::FeedStatus::HUNGRY;
    });
}

Ref<GameObject> RoseFarmTargets::GetStorageGameObjectByID(const std::string& assetId) {
    return FirstOf(FarmSetup::instance()->GetStorageObjects(),
                   [&](const GameObject& object) { return object.GetComponent<PlacedAsset>()->info.id == assetId; });
}

Ref<GameObject> RoseFarmTargets::GetHVXMachineObject() {
    return FirstBuilding(AssetType::HVXMachine);
}

Ref<GameObject> RoseFarmTargets::GetBarnGameObject() {
    const Ref<Barn> barn = RoseFarmSetup::instance()->object().GetComponentInChildren<Barn>();
    return barn ? Ref<GameObject>(barn->object()) : nullptr;
}

}  // namespace harvale
