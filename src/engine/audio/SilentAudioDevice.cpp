#include "engine/audio/SilentAudioDevice.h"

#include <algorithm>
#include <limits>

#include "engine/audio/OggStream.h"

namespace harvale {

AudioDevice::Voice SilentAudioDevice::StartFile(const std::string& clip, const std::string& path, float volume,
                                                bool isLooping) {
    all.push_back({++lastVoice, clip, Length(path), isLooping});
    onStart.Raise({clip, volume, isLooping});
    return lastVoice;
}

AudioDevice::Voice SilentAudioDevice::StartStream(const std::string& name, Stream) {
    all.push_back({++lastVoice, name, std::numeric_limits<double>::infinity(), false});
    onStart.Raise({name, 1, false});
    return lastVoice;
}

double SilentAudioDevice::Length(const std::string& path) {
    const auto known = lengths.find(path);
    if (known != lengths.end()) return known->second;
    return lengths[path] = OggStream(path).Seconds();
}

std::vector<std::string> SilentAudioDevice::Clips() const {
    std::vector<std::string> clips;
    for (const Playing& playing : all) clips.push_back(playing.clip);
    return clips;
}

void SilentAudioDevice::Stop(Voice voice) {
    std::erase_if(all, [voice](const Playing& playing) { return playing.voice == voice; });
}

bool SilentAudioDevice::IsPlaying(Voice voice) const {
    return std::any_of(all.begin(), all.end(), [voice](const Playing& playing) { return playing.voice == voice; });
}

void SilentAudioDevice::Advance(double seconds) {
    for (Playing& playing : all) playing.secondsLeft -= seconds;
    std::erase_if(all, [](const Playing& playing) { return playing.secondsLeft <= 0 && !playing.isLooping; });
}

}  // namespace harvale
