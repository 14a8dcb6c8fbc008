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
    std::string name;  ///< by which the game plays it
    std::string clip;  ///< its file, when that has another name
    bool isLooping = false;
    bool playOnAwake = false;
    bool isAlone = false;  ///< never sounds twice at once, and can be stopped without others
    float volume = 1;
    HARVALE_RECORD(Sounds, name, clip, isLooping, playOnAwake, isAlone, volume)

    std::shared_ptr<AudioSource> audioSource;
    mutable int64_t lastFrame = -1;  ///< in which it began

    /// Starts the sound's own clip as what its source plays.
    void Start() const;
    /// On top of whatever the source plays. In one frame all calls are one: a button may tap a farm object, too.
    void PlayOnce(float atVolume) const;
    const std::string& File() const { return clip.empty() ? name : clip; }
};

std::shared_ptr<AudioSource> MakeAudioSource(float volume);

class SoundBook {
public:
    /// Gives every sound its source: one of its own when it loops, else the shared one.
    void SetUp(std::vector<Sounds>& list, float sharedVolume = 1);
    /// Starts what belongs to the scene's beginning; what plays already starts anew.
    void StartOpeningSounds() const;
    /// Null, with a line in the log, when there is none. Of two sounds of one name the first counts.
    const Sounds* Find(const std::string& name) const;
    void StopAll() const;

private:
    const std::vector<Sounds>* sounds = nullptr;
};

}  // namespace harvale
