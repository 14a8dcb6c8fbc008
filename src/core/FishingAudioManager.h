#pragma once
/// The sounds of the fishing game.

#include "core/SceneSounds.h"

namespace harvale {

class FishingAudioManager : public SceneSounds<SingletonDestroy<FishingAudioManager>> {
    HARVALE_COMPONENT(FishingAudioManager)
public:
    static constexpr const char* FISHING_ROD_THROW_SOUND = "FishingRodThrow";
    static constexpr const char* FISH_CLAIM_SOUND = "FishClaim";
    static constexpr const char* FISH_CAUGHT_SOUND = "FishCaught";
    static constexpr const char* HOOK_DIP_SOUND = "HookDip";
    static constexpr const char* BUBBLE_EMPTY = "BubbleEmpty";
    static constexpr const char* BUBBLE_POSITIVE = "BubblePositive";
    static constexpr const char* BUBBLE_NEGATIVE = "BubbleNegative";
};

}  // namespace harvale
