#pragma once
/// The sounds of a mini-game, which end with its scene. `Kind` is the singleton base of the game's own class:
///
///     class SeedingAudioManager : public SceneSounds<SingletonMono<SeedingAudioManager>> { ... };

#include <string>
#include <vector>

#include "core/AudioManager.h"

namespace harvale {

template <class Kind>
class SceneSounds : public Kind {
public:
    /// Plays the sound once, at the volume from the scene file. Silent if the player had switched sounds off before the
    /// mini-game started.
    void Play(const std::string& id) const {
        const Sounds* sound = isMuted ? nullptr : book.Find(id);
        if (sound) sound->PlayOnce(sound->volume);
    }
    void Stop(const std::string& id) const {
        if (const Sounds* sound = book.Find(id)) sound->audioSource->Stop();
    }

protected:
    /// Starts the sounds with `playOnAwake`, even if sounds are switched off.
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
