#pragma once
/// An object's components that matter for drawing and taps, found in one pass.

#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace harvale {

struct ElementRoles {
    const Canvas* canvas = nullptr;
    const CanvasGroup* group = nullptr;
    const Clip* clip = nullptr;
    bool hasRaycaster = false;
    bool hasGraphic = false;

    static ElementRoles Of(const GameObject& object) {
        ElementRoles roles;
        for (const Component* component : object.components()) {
            const Role role = component->type().role;
            if (role == Role::None || !component->isEnabled()) continue;
            if (role == Role::Graphic)
                roles.hasGraphic = true;
            else if (role == Role::Canvas)
                roles.canvas = static_cast<const Canvas*>(component);
            else if (role == Role::CanvasGroup)
                roles.group = static_cast<const CanvasGroup*>(component);
            else if (role == Role::Clip)
                roles.clip = static_cast<const Clip*>(component);
            else if (role == Role::Raycaster)
                roles.hasRaycaster = true;
        }
        return roles;
    }

    /// Calls `visit(Graphic&)` for what the object shows, in order.
    template <class Visit>
    static void ForEachGraphic(const GameObject& object, Visit visit) {
        for (Component* component : object.components()) {
            if (component->type().role == Role::Graphic && component->isEnabled()) {
                visit(static_cast<Graphic&>(*component));
            }
        }
    }
};

/// The settings of all canvas groups on and above an object, combined.
struct GroupsAbove {
    float alpha = 1;
    bool isFading = false, interactable = true, takesTaps = true, isLeaving = false;

    static GroupsAbove Of(const GameObject* object) {
        GroupsAbove all;
        for (; object && object->rect(); object = object->parent()) {
            const CanvasGroup* group = ElementRoles::Of(*object).group;
            if (!object->IsActiveSelf()) all.alpha *= group ? group->Remains() : 0;
            if (!group) continue;
            all.alpha *= Clamp01(group->alpha) * group->Arrived();
            all.isFading = all.isFading || group->IsFading();
            all.interactable = all.interactable && group->interactable;
            all.takesTaps = all.takesTaps && group->takesTaps;
            all.isLeaving = all.isLeaving || group->isLeaving;
        }
        return all;
    }
};

}  // namespace harvale
