#pragma once
/// Another piece of music for as long as this is there, in place of the farm's and under the same switch:
///
///     "SceneMusic": {"clip": "GameMusic", "volume": 0.3}
///
/// Without a clip there is none: a film has music of its own.

#include <string>

#include "engine/scene/Component.h"

namespace harvale {

class SceneMusic : public Component {
    HARVALE_COMPONENT(SceneMusic)
protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string clip;
    float volume = 1;
};

}  // namespace harvale
