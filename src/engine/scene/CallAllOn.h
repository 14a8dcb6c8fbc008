#pragma once
/// Calls the components of one object, for events such as a press on it.

#include "engine/base/CatchAndLog.h"
#include "engine/scene/GameObject.h"

namespace harvale {

/// Calls the enabled components in their order, and stops when one of them has destroyed the object immediately.
template <class Call>
void CallAllOn(Ref<GameObject> object, Call call) {
    for (size_t i = 0; object && i < object->components().size(); ++i) {
        Component& component = *object->components()[i];
        if (component.isEnabled()) CatchAndLog(component.type().name, [&] { call(component); });
    }
}

}  // namespace harvale
