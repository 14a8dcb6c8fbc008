#include "engine/audio/Mixer.h"

#include <algorithm>

#include "engine/audio/OggStream.h"

namespace harvale {
namespace {

constexpr int framesOfFade = OggStream::framesPerSecond / 50;

}  // namespace

Mixer::Mixer() = default;

Mixer::~Mixer() = default;

uint32_t Mixer::Start(const std::string& path, float volume, bool isLooping) {
    // Fades loops in: their wave may begin with a jump, which would click.
    all.push_back({++lastVoice, path, volume, isLooping, nullptr, {}, isLooping ? 0.F : 1.F});
    return lastVoice;
}

uint32_t Mixer::Start(AudioDevice::Stream made) {
    all.push_back({.voice = ++lastVoice, .made = std::move(made)});
    return lastVoice;
}

void Mixer::Stop(uint32_t voice) {
    const auto found = std::find_if(all.begin(), all.end(), [=](const Playing& p) { return p.voice == voice; });
    if (found == all.end()) return;
    found->isStopped = true;
    if (!found->stream) all.erase(found);  // can't fade: not heard yet, or made by an object that may be gone
}

bool Mixer::IsPlaying(uint32_t voice) const {
    return std::any_of(all.begin(), all.end(), [=](const Playing& p) { return p.voice == voice && !p.isStopped; });
}

void Mixer::Mix(float* stereo, int frameCount) {
    std::fill_n(stereo, 2 * frameCount, 0.F);
    std::erase_if(all, [=, this](Playing& playing) {
        const bool isSteady = playing.share == 1 && !playing.isStopped;
        return isSteady ? !Add(playing, stereo, frameCount) : !AddFading(playing, stereo, frameCount);
    });
}

bool Mixer::AddFading(Playing& playing, float* stereo, int frameCount) {
    fading.assign(2 * size_t(frameCount), 0);
    const bool goesOn = Add(playing, fading.data(), frameCount);
    const float change = (playing.isStopped ? -1.F : 1.F) / framesOfFade;
    for (size_t i = 0; i < fading.size(); i += 2) {
        playing.share = std::clamp(playing.share + change, 0.F, 1.F);
        stereo[i] += fading[i] * playing.share;
        stereo[i + 1] += fading[i + 1] * playing.share;
    }
    return goesOn && playing.share > 0;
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
        // Ends a loop over an empty file, which would never fill the frames.
        if (!playing.isLooping || isAtStart) return false;
        playing.stream->Rewind();
        isAtStart = true;
    }
    return true;
}

}  // namespace harvale
