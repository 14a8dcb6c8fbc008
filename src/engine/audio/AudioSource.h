#pragma once
/// Plays one clip, and short sounds on top of it. Several sources sound at once.
///
///     AudioSource source(Services::Audio());
///     source.clip = "FarmMusic";
///     source.isLooping = true;
///     source.Play();

#include <string>
#include <vector>

#include "engine/audio/AudioDevice.h"

namespace harvale {

class AudioSource {
public:
    explicit AudioSource(AudioDevice& device) : device(device) {}
    AudioSource(const AudioSource&) = delete;
    ~AudioSource() { Stop(); }

    // Changes to these three don't reach sounds that play already.
    std::string clip;  ///< "" for none
    float volume = 1;
    bool isLooping = false;

    /// Plays the clip from its beginning, also when it plays already.
    void Play();
    /// Plays a sound once, on top of whatever plays. `partOfVolume` scales the source's own volume.
    void PlayOnce(const std::string& sound, float partOfVolume = 1);
    /// Ends the clip and the short sounds.
    void Stop();
    /// True while the clip or a short sound is heard.
    bool IsPlaying() const;

private:
    AudioDevice& device;
    AudioDevice::Voice main = 0;
    std::vector<AudioDevice::Voice> shortSounds;
};

}  // namespace harvale
