#include "minigames/whackamole/MoleAudioManager.h"

#include "core/AudioManager.h"
#include "core/SoundBook.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MoleAudioManager, Component, clip, volume, isMuted)

void MoleAudioManager::OnStart() {
    isMuted = AudioManager::exists() ? AudioManager::instance()->isMuted() : AudioManager::AreSoundsStoredAsOff();
    source = MakeAudioSource(volume);
    source->clip = clip;
}

void MoleAudioManager::PlayHammerHitSound() {
    if (!isMuted) source->Play();
}

}  // namespace harvale
