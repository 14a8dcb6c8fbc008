#pragma once
/// Names that several components of the lake use.

namespace harvale {

struct FishingSceneConst {
    // Scene files for fish to catch and for decorative ones. The model is set when a fish is made.
    static constexpr const char* fishesPrefabPath = "minigames/fishing/Fish";
    static constexpr const char* nonPlayableFishesPrefabPath = "minigames/fishing/DecorFish";

    static constexpr const char* FISH_TAG = "Fish";
    static constexpr const char* FISH_CAUGHT_ANIM_TRIGGER = "caught";
    static constexpr const char* BAIT_FISHING_MODE = "bait";
    static constexpr const char* SPEED_FISHING_MODE = "speed";
};

}  // namespace harvale
