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
    /// Falls silent.
    ~AudioSource() { Stop(); }

    // These count from the next `Play` on.
    std::string clip;  ///< "" for none
    float volume = 1;
    bool isLooping = false;

    /// From the beginning, also when the clip sounds already.
    void Play();
    /// Once, on top of whatever plays, at a part of the source's own volume.
    void PlayOnce(const std::string& sound, float partOfVolume = 1);
    /// Ends the clip and the short sounds.
    void Stop();
    /// Whether the clip or a short sound is still heard.
    bool IsPlaying() const;

private:
    AudioDevice& device;
    AudioDevice::Voice main = 0;
    std::vector<AudioDevice::Voice> shortSounds;
};

}  // namespace harvale
