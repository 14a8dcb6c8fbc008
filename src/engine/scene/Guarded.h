#pragma once
/// Runs a component's call so that a fault in it reaches the log and nothing else.

#include <exception>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace harvale {

template <class Call>
void Guarded(Component& component, Call call) {
    try {
        call();
    } catch (const std::exception& error) {
        Log::Fault("{} failed: {}", component.type().name, error.what());
    }
}

}  // namespace harvale
