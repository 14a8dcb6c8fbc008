#pragma once
/// Names that the parts of the lake share.

namespace harvale {

struct FishingSceneConst {
    // Templates of fish: one file for all of a kind, the model comes with the fish.
    static constexpr const char* fishesPrefabPath = "minigames/fishing/Fish";
    static constexpr const char* nonPlayableFishesPrefabPath = "minigames/fishing/DecorFish";

    static constexpr const char* FISH_TAG = "Fish";
    static constexpr const char* FISH_CAUGHT_ANIM_TRIGGER = "caught";
    static constexpr const char* BAIT_FISHING_MODE = "bait";
    static constexpr const char* SPEED_FISHING_MODE = "speed";
};

}  // namespace harvale
