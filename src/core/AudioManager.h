#pragma once
/// The game's music, and its sounds by name. The player can switch off each of the two.
///
///     AudioManager::instance()->Play("pop", 0.7F);

#include <optional>
#include <string>
#include <vector>

#include "core/SoundBook.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class AudioManager : public Singleton<AudioManager> {
    HARVALE_COMPONENT(AudioManager)
public:
    /// Plays the sound once, over those that already play, unless sounds are off. Logs an unknown name.
    void Play(const std::string& id, float volume);
    void StopAudio(const std::string& id);
    void StopAllSounds() { book.StopAll(); }

    /// Replaces the game's music by another piece. `PlayOwnMusic` starts the game's music again, from its beginning.
    void PlayMusic(const std::string& clip, float volume);
    void PlayOwnMusic();

    // Both switches are stored on the device. Switching sounds off doesn't stop those that are playing.
    void ToggleAudioMusic();
    void ToggleAudioSound();
    bool isMuted() const { return areSoundsOff; }
    bool isBGMMuted() const { return isMusicOff; }
    /// Switches music and sounds on after a sign-out, without storing that.
    void ResetAudioSoundsSettings();

    /// True if the device's settings say that sounds are off. For mini-games that run without this manager.
    static bool AreSoundsStoredAsOff();

protected:
    void OnStart() override;

private:
    void ChangeMusic(Sounds music);
    void InitializeMusic();
    void InitializeSounds();

    Sounds bgm;                      ///< the current music; silence when its name is empty
    std::optional<Sounds> ownMusic;  ///< the game's music while a scene plays another piece
    std::vector<Sounds> sounds;
    SoundBook book;
    bool areSoundsOff = false, isMusicOff = false;
};

}  // namespace harvale
