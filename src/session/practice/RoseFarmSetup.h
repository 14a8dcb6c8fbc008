#pragma once
/// Marks the root of the practice farm, below which the tutorial looks for its buildings.

#include "engine/scene/Singletons.h"

namespace harvale {

class RoseFarmSetup : public SingletonMono<RoseFarmSetup> {
    HARVALE_COMPONENT(RoseFarmSetup)
};

}  // namespace harvale
