#include "core/effects/AutoDistruct.h"

#include "engine/scene/GameObject.h"
#include "engine/world/PlayingEffect.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AutoDistruct, Component, OnlyDeactivate)

namespace {

const PlayingEffect* EffectOn(const GameObject& object) {
    for (const Component* component : object.components()) {
        if (const auto* effect = dynamic_cast<const PlayingEffect*>(component)) return effect;
    }
    return nullptr;
}

bool IsAnyAlive(const GameObject& object) {
    const PlayingEffect* effect = EffectOn(object);
    if (effect && effect->IsAlive()) return true;
    return std::any_of(object.children().begin(), object.children().end(),
                       [](const GameObject* child) { return IsAnyAlive(*child); });
}

}  // namespace

void AutoDistruct::OnEnable() {
    if (EffectOn(object())) StartRoutine(CheckIfAlive());
}

Routine AutoDistruct::CheckIfAlive() {
    do {
        co_await Seconds(1);
    } while (IsAnyAlive(object()));
    if (OnlyDeactivate)
        object().SetActive(false);
    else
        GameObject::Destroy(object());
}

}  // namespace harvale
