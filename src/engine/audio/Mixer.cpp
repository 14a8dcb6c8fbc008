#include "engine/audio/Mixer.h"

#include <algorithm>

#include "engine/audio/OggStream.h"

namespace harvale {

Mixer::Mixer() = default;

Mixer::~Mixer() = default;

uint32_t Mixer::Start(const std::string& path, float volume, bool isLooping) {
    all.push_back({++lastVoice, path, volume, isLooping, nullptr, {}});
    return lastVoice;
}

uint32_t Mixer::Start(AudioDevice::Stream made) {
    all.push_back({.voice = ++lastVoice, .made = std::move(made)});
    return lastVoice;
}

void Mixer::Stop(uint32_t voice) {
    std::erase_if(all, [voice](const Playing& playing) { return playing.voice == voice; });
}

bool Mixer::IsPlaying(uint32_t voice) const {
    return std::any_of(all.begin(), all.end(), [voice](const Playing& playing) { return playing.voice == voice; });
}

void Mixer::Mix(float* stereo, int frameCount) {
    std::fill_n(stereo, 2 * frameCount, 0.F);
    std::erase_if(all, [=](Playing& playing) { return !Add(playing, stereo, frameCount); });
}

bool Mixer::Add(Playing& playing, float* stereo, int frameCount) {
    if (playing.made) {
        playing.made(stereo, frameCount);
        return true;
    }
    if (!playing.stream) playing.stream = std::make_unique<OggStream>(playing.path);
    bool isAtStart = false;
    while (frameCount > 0) {
        const int count = playing.stream->AddTo(stereo, frameCount, playing.volume);
        stereo += 2 * count;
        frameCount -= count;
        if (count > 0) {
            isAtStart = false;
            continue;
        }
        // An empty file would loop forever.
        if (!playing.isLooping || isAtStart) return false;
        playing.stream->Rewind();
        isAtStart = true;
    }
    return true;
}

}  // namespace harvale
