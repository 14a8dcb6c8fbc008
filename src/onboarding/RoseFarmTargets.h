#pragma once
/// Finds on Rose's farm what a step of the tutorial points at. None when there is no such thing.

#include <string>

#include "engine/scene/GameObject.h"

namespace harvale {

struct OnboardingInteraction;

class RoseFarmTargets {
public:
    static Ref<GameObject> Of(const OnboardingInteraction& step);

    /// By `RoseFarmAssetStateConst`. Trees don't count.
    static Ref<GameObject> GetCropLandGameObject(int state);
    static Ref<GameObject> GetTreeReadyForWaterGameObject();
    static Ref<GameObject> GetYetToFeedShedGameObject();
    static Ref<GameObject> GetStorageGameObjectByID(const std::string& assetId);
    static Ref<GameObject> GetHVXMachineObject();
    static Ref<GameObject> GetBarnGameObject();
};

}  // namespace harvale
