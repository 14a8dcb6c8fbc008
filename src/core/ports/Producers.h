#pragma once
/// What the game asks of wells, lakes, solar panels and wind turbines. One such object stands for several units: it
/// stays when one comes or goes. While nobody can do that, the object's menu does not offer it.

#include "core/ports/Port.h"

namespace harvale {

class GameObject;
struct AssetInfo;

struct ProducersPort {
    /// Nobody has collected what this one has made.
    Port<bool(const GameObject& producer)> hasUnitsToCollect{"hasUnitsToCollect"};
    Port<void(const AssetInfo&)> addUnit{"producers: addUnit"};
    Port<void(const AssetInfo&)> takeUnitBack{"producers: takeUnitBack"};
};

inline ProducersPort producersPort;

}  // namespace harvale
