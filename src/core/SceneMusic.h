#pragma once
/// Replaces the farm's music by another piece while this component is enabled. The player's music switch applies to
/// both:
///
///     "SceneMusic": {"clip": "GameMusic", "volume": 0.3}
///
/// An empty clip means silence, for films, which have music of their own.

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
