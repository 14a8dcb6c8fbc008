#pragma once
/// The parts "light1", "light2"... of its model glow in turn.

#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"

namespace harvale {

class DecorLightsAnim : public Component {
    HARVALE_COMPONENT(DecorLightsAnim)
protected:
    void OnStart() override;

private:
    void Shift();

    float lightShiftTime = 1;  // seconds
    int everyNth = 5;          // one light out of so many glows
    Color glow{0.5F, 0.45F, 0.3F};
    std::vector<Ref<MeshView>> lights;
    int shift = 0;
};

}  // namespace harvale
