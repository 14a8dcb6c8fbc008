#include "core/effects/AutoDistruct.h"

#include "engine/world/ParticleSystem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AutoDistruct, Component, OnlyDeactivate)

void AutoDistruct::OnEnable() {
    if (GetComponent<ParticleSystem>()) StartRoutine(CheckIfAlive());
}

bool AutoDistruct::IsAnyAlive() const {
    const auto systems = object().GetComponentsInChildren<ParticleSystem>();
    return std::any_of(systems.begin(), systems.end(), [](const auto& system) { return system->IsAlive(); });
}

Routine AutoDistruct::CheckIfAlive() {
    do {
        co_await Seconds(1);
    } while (IsAnyAlive());
    if (OnlyDeactivate)
        object().SetActive(false);
    else
        GameObject::Destroy(object());
}

}  // namespace harvale
