#pragma once
/// Finds the object on Rose's farm that a step of the tutorial points at. Null when there is no such object.

#include <string>

#include "engine/scene/GameObject.h"

namespace harvale {

struct OnboardingInteraction;

class RoseFarmTargets {
public:
    static Ref<GameObject> Of(const OnboardingInteraction& step);

    /// `state`: one of `RoseFarmAssetStateConst`. Ignores trees.
    static Ref<GameObject> GetCropLandGameObject(int state);
    static Ref<GameObject> GetTreeReadyForWaterGameObject();
    static Ref<GameObject> GetYetToFeedShedGameObject();
    static Ref<GameObject> GetStorageGameObjectByID(const std::string& assetId);
    static Ref<GameObject> GetHVXMachineObject();
    static Ref<GameObject> GetBarnGameObject();
};

}  // namespace harvale
