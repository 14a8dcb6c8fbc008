#pragma once
/// Plays the squeak of the mallet.

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class MoleAudioManager : public SingletonMono<MoleAudioManager> {
    HARVALE_COMPONENT(MoleAudioManager)
public:
    /// Silent when the player had switched sounds off before the game started.
    void PlayHammerHitSound();

protected:
    void OnStart() override;

private:
    std::string clip;
    float volume = 1;
    std::shared_ptr<AudioSource> source;
    bool isMuted = false;
};

}  // namespace harvale
