#pragma once
/// The sounds of a scene by their names.

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/json/Fields.h"

namespace harvale {

/// A sound as a scene file lists it.
struct Sounds {
    std::string name;  ///< name by which the game plays it
    std::string clip;  ///< name of its file, if that is a different one
    bool isLooping = false;
    bool playOnAwake = false;
    bool isAlone = false;  ///< never plays twice at the same time, and can be stopped alone
    float volume = 1;
    HARVALE_RECORD(Sounds, name, clip, isLooping, playOnAwake, isAlone, volume)

    std::shared_ptr<AudioSource> audioSource;
    mutable int64_t lastFrame = -1;  ///< frame in which it last began

    /// Plays the sound as the clip of its source: only a clip can loop.
    void Start() const;
    /// Plays the sound over others of its source, but only once in a frame: a button may also tap a farm object, and
    /// both would play it.
    void PlayOnce(float atVolume) const;
    const std::string& File() const { return clip.empty() ? name : clip; }
};

std::shared_ptr<AudioSource> MakeAudioSource(float volume);

class SoundBook {
public:
    /// Gives every sound an audio source: its own if it loops or `isAlone`, else a shared one.
    void SetUp(std::vector<Sounds>& list, float sharedVolume = 1);
    /// Starts all sounds with `playOnAwake`. Those that already play begin again.
    void StartOpeningSounds() const;
    /// Returns the first sound of that name. If there is none, logs an error and returns null.
    const Sounds* Find(const std::string& name) const;
    void StopAll() const;

private:
    const std::vector<Sounds>* sounds = nullptr;
};

}  // namespace harvale
