#pragma once
/// Marks a scene in which older objects can be tapped.

#include "engine/scene/Singletons.h"

namespace harvale {

class InteractableIndicator : public SingletonMono<InteractableIndicator> {
    HARVALE_COMPONENT(InteractableIndicator)
};

}  // namespace harvale
