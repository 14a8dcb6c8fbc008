#include "production/scenery/DecorLightsAnim.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DecorLightsAnim, Component, lightShiftTime, everyNth, glow)

void DecorLightsAnim::OnStart() {
    for (int number = 1; const Ref<GameObject> light = object().FindDescendant("light" + std::to_string(number));
         ++number)
        lights.push_back(light->GetComponent<MeshView>());
    CallEvery(0, lightShiftTime, [this] { Shift(); });
}

void DecorLightsAnim::Shift() {
    shift = (shift + 1) % everyNth;
    for (int i = 0; i < int(lights.size()); ++i)
        lights[size_t(i)]->OwnMaterial().glow = i % everyNth == shift ? glow : Color{0, 0, 0};
}

}  // namespace harvale
