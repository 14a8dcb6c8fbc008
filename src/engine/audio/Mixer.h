#pragma once
/// Adds up all clips that sound at the moment. Knows no sound card: whoever asks gets the next frames.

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

    /// Cheap: the file is opened by the next `Mix`. 0 is never given.
    uint32_t Start(const std::string& path, float volume, bool isLooping);
    uint32_t Start(AudioDevice::Stream made);
    /// It fades for a moment: cut off in the middle of a wave, music would click.
    void Stop(uint32_t voice);
    bool IsPlaying(uint32_t voice) const;

    /// Fills that many frames of two channels and forgets the clips that have ended.
    void Mix(float* stereo, int frameCount);

private:
    struct Playing {
        uint32_t voice;
        std::string path;
        float volume;
        bool isLooping;
        std::unique_ptr<OggStream> stream;
        AudioDevice::Stream made;  // in place of a file
        float share = 1;           // of its volume, while it swells or fades
        bool isStopped = false;
    };
    /// False when the clip has ended.
    static bool Add(Playing& playing, float* stereo, int frameCount);
    bool AddFading(Playing& playing, float* stereo, int frameCount);

    std::vector<Playing> all;
    std::vector<float> fading;  // one clip by itself
    uint32_t lastVoice = 0;
};

}  // namespace harvale
