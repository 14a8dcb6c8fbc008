#pragma once
/// The sounds of the fishing game.

#include "core/SceneSounds.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class FishingAudioManager : public SingletonDestroy<FishingAudioManager> {
    HARVALE_COMPONENT(FishingAudioManager)
public:
    static constexpr const char* FISHING_ROD_THROW_SOUND = "FishingRodThrow";
    static constexpr const char* FISH_CLAIM_SOUND = "FishClaim";
    static constexpr const char* FISH_CAUGHT_SOUND = "FishCaught";
    static constexpr const char* HOOK_DIP_SOUND = "HookDip";
    static constexpr const char* BUBBLE_EMPTY = "BubbleEmpty";
    static constexpr const char* BUBBLE_POSITIVE = "BubblePositive";
    static constexpr const char* BUBBLE_NEGATIVE = "BubbleNegative";

    /// At the volume that the scene gives the sound.
    void Play(const std::string& id) { player.Play(id); }

protected:
    void OnStart() override { player.SetUp(sounds); }

private:
    std::vector<Sounds> sounds;
    SceneSounds player;
};

}  // namespace harvale
