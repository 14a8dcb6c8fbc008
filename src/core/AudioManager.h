#pragma once
/// The game's music and its sounds by name.
///
///     AudioManager::instance()->Play("pop", 0.7F);

#include <string>

#include "engine/scene/Singletons.h"

namespace harvale {

class AudioManager : public Singleton<AudioManager> {
    HARVALE_COMPONENT(AudioManager)
public:
    void Play(const std::string& id, float volume);
};

}  // namespace harvale
