#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <utility>

namespace harvale {

void AudioSource::Play() {
    device.Stop(main);
    main = clip.empty() ? 0 : device.Start(clip, volume, isLooping);
}

void AudioSource::PlayOnce(const std::string& sound, float partOfVolume) {
    std::erase_if(shortSounds, [this](AudioDevice::Voice voice) { return !device.IsPlaying(voice); });
    shortSounds.push_back(device.Start(sound, volume * partOfVolume, false));
}

void AudioSource::Stop() {
    device.Stop(std::exchange(main, 0));
    for (const AudioDevice::Voice voice : shortSounds) device.Stop(voice);
    shortSounds.clear();
}

bool AudioSource::IsPlaying() const {
    return device.IsPlaying(main) || std::any_of(shortSounds.begin(), shortSounds.end(),
                                                 [this](AudioDevice::Voice voice) { return device.IsPlaying(voice); });
}

}  // namespace harvale
