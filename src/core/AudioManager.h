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
    /// Once, on top of whatever plays. A name that is in no list is logged.
    void Play(const std::string& id, float volume);
    void StopAudio(const std::string& id);
    void StopAllSounds() { book.StopAll(); }

    /// Plays a piece of a scene's own in place of the game's music; `PlayOwnMusic` gives that back, from its beginning.
    void PlayMusic(const std::string& clip, float volume);
    void PlayOwnMusic();

    // Switches that the device remembers. Sounds that play when they are switched off play to their end.
    void ToggleAudioMusic();
    void ToggleAudioSound();
    bool isMuted() const { return areSoundsOff; }
    bool isBGMMuted() const { return isMusicOff; }
    /// After a sign-out: both on again, without storing it.
    void ResetAudioSoundsSettings();

    /// Whether the device remembers that sounds are off, for players without this manager.
    static bool AreSoundsStoredAsOff();

protected:
    void OnStart() override;

private:
    void ChangeMusic(Sounds music);
    void InitializeMusic();
    void InitializeSounds();

    Sounds bgm;                      ///< the music; none when it has no name
    std::optional<Sounds> ownMusic;  ///< while a scene plays another piece
    std::vector<Sounds> sounds;
    SoundBook book;
    bool areSoundsOff = false, isMusicOff = false;
};

}  // namespace harvale
