#include "core/SceneSounds.h"

#include "core/AudioManager.h"

namespace harvale {

void SceneSounds::SetUp(std::vector<Sounds>& sounds) {
    isMuted = AudioManager::exists() ? AudioManager::instance()->isMuted() : AudioManager::AreSoundsStoredAsOff();
    book.SetUp(sounds);
    book.StartOpeningSounds();
}

void SceneSounds::Play(const std::string& id) const {
    if (isMuted) return;
    if (const Sounds* sound = book.Find(id)) sound->PlayOnce(sound->volume);
}

void SceneSounds::Stop(const std::string& id) const {
    if (const Sounds* sound = book.Find(id)) sound->audioSource->Stop();
}

bool SceneSounds::IsPlaying(const std::string& id) const {
    const Sounds* sound = book.Find(id);
    return sound && sound->audioSource->IsPlaying();
}

}  // namespace harvale
