#pragma once
/// How the device plays sounds. Until somebody plugs one in, all is silent.

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

/// Something that plays one clip, and short sounds on top of it. It falls silent when it is destroyed.
class SoundSource {
public:
    virtual ~SoundSource() = default;
    std::string clip;  ///< a file of `assets/sounds` without its ending; "" for none
    float volume = 1;
    bool isLooping = false;

    virtual void Play() {}  ///< from the beginning
    virtual void Stop() {}
    virtual bool IsPlaying() const { return false; }
    /// On top of whatever plays, at a part of the own volume.
    virtual void PlayOnce(const std::string& sound, float partOfVolume) {}
};

struct SoundPorts {
    std::function<std::shared_ptr<SoundSource>()> makeSource = [] { return std::make_shared<SoundSource>(); };
};

inline ProcessValue<SoundPorts> soundPorts;

}  // namespace harvale
