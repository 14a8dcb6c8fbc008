#pragma once
/// Tells all components of one object what has happened to it.

#include "engine/base/Guarded.h"
#include "engine/scene/GameObject.h"

namespace harvale {

/// Those that are enabled, in their order, for as long as the object is there: each of them may change or destroy it.
template <class Call>
void CallAllOn(Ref<GameObject> object, Call call) {
    for (size_t i = 0; object && i < object->components().size(); ++i) {
        Component& component = *object->components()[i];
        if (component.isEnabled()) Guarded(component.type().name, [&] { call(component); });
    }
}

}  // namespace harvale
