#pragma once
/// Mixes all clips that play at the moment into one sound. It knows no sound card: `Mix` gives the next frames.

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioDevice.h"

namespace harvale {

class OggStream;

class Mixer {
public:
    Mixer();
    ~Mixer();

    /// Returns the clip's voice, never 0. It is cheap, as only the next `Mix` opens the file.
    uint32_t Start(const std::string& path, float volume, bool isLooping);
    uint32_t Start(AudioDevice::Stream made);
    /// Fades a clip out: cut off in the middle of a wave, music would click. A `Stream` ends at once, and is not called
    /// again.
    void Stop(uint32_t voice);
    bool IsPlaying(uint32_t voice) const;

    /// Fills `stereo` with `frameCount` frames of two channels, and forgets the clips that have ended.
    void Mix(float* stereo, int frameCount);

private:
    struct Playing {
        uint32_t voice;
        std::string path;
        float volume;
        bool isLooping;
        std::unique_ptr<OggStream> stream;
        AudioDevice::Stream made;  // makes the sound, in place of a file
        float share = 1;           // part of the volume, below 1 while the clip fades in or out
        bool isStopped = false;
    };
    /// False when the clip has ended.
    static bool Add(Playing& playing, float* stereo, int frameCount);
    bool AddFading(Playing& playing, float* stereo, int frameCount);

    std::vector<Playing> all;
    std::vector<float> fading;  // buffer for one clip that fades
    uint32_t lastVoice = 0;
};

}  // namespace harvale
