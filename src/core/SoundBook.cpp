#include "core/SoundBook.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/host/Services.h"

namespace harvale {

void Sounds::Start() const {
    if (audioSource->clip.empty()) audioSource->clip = File();
    audioSource->Play();
}

void Sounds::PlayOnce(float atVolume) const {
    const int64_t frame = Clock::Get().FrameCount();
    if (std::exchange(lastFrame, frame) == frame || (isAlone && audioSource->IsPlaying())) return;
    audioSource->PlayOnce(File(), atVolume);
}

std::shared_ptr<AudioSource> MakeAudioSource(float volume) {
    const std::shared_ptr<AudioSource> source = std::make_shared<AudioSource>(Services::Audio());
    source->volume = volume;
    return source;
}

void SoundBook::SetUp(std::vector<Sounds>& list, float sharedVolume) {
    sounds = &list;
    const auto shared = MakeAudioSource(sharedVolume);
    for (Sounds& sound : list) {
        if (sound.isLooping)
            sound.audioSource = MakeAudioSource(sound.volume);
        else
            sound.audioSource = sound.isAlone ? MakeAudioSource(sharedVolume) : shared;
        sound.audioSource->isLooping = sound.isLooping;
    }
}

void SoundBook::StartOpeningSounds() const {
    for (const Sounds& sound : *sounds) {
        if (sound.playOnAwake) sound.Start();
    }
}

const Sounds* SoundBook::Find(const std::string& name) const {
    if (sounds) {
        const auto found =
            std::find_if(sounds->begin(), sounds->end(), [&](const Sounds& s) { return s.name == name; });
        if (found != sounds->end()) return &*found;
    }
    Log::Error("Sound not found!");
    return nullptr;
}

void SoundBook::StopAll() const {
    if (!sounds) return;
    for (const Sounds& sound : *sounds) sound.audioSource->Stop();
}

}  // namespace harvale
