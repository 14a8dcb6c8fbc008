#include "core/AudioManager.h"
namespace harvale {
HARVALE_DEFINE_COMPONENT(AudioManager, Component)
void AudioManager::Play(const std::string&, float) {}
}  // namespace harvale
