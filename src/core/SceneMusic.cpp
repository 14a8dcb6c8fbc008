#include "core/SceneMusic.h"

#include "core/AudioManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SceneMusic, Component, clip, volume)

void SceneMusic::OnEnable() {
    if (AudioManager::exists()) AudioManager::instance()->PlayMusic(clip, volume);
}

void SceneMusic::OnDisable() {
    if (AudioManager::exists()) AudioManager::instance()->PlayOwnMusic();
}

}  // namespace harvale
