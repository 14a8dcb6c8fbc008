#pragma once
/// The sounds of a mini-game, which end with its scene. `Kind` is the kind of single instance that the game's own class
/// is:
///
///     class SeedingAudioManager : public SceneSounds<SingletonMono<SeedingAudioManager>> { ... };

#include <string>
#include <vector>

#include "core/AudioManager.h"

namespace harvale {

template <class Kind>
class SceneSounds : public Kind {
public:
    /// Once, at the volume that the scene gives the sound. Silent when the player had switched sounds off before the
    /// game started.
    void Play(const std::string& id) const {
        const Sounds* sound = isMuted ? nullptr : book.Find(id);
        if (sound) sound->PlayOnce(sound->volume);
    }
    void Stop(const std::string& id) const {
        if (const Sounds* sound = book.Find(id)) sound->audioSource->Stop();
    }

protected:
    /// What belongs to the game's beginning starts whatever the switch says.
    void OnStart() override {
        isMuted = AudioManager::exists() ? AudioManager::instance()->isMuted() : AudioManager::AreSoundsStoredAsOff();
        book.SetUp(sounds);
        book.StartOpeningSounds();
    }

    std::vector<Sounds> sounds;

private:
    SoundBook book;
    bool isMuted = false;
};

}  // namespace harvale
