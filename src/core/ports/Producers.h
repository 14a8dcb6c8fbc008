#pragma once
/// What the game asks of wells, lakes, solar panels and wind turbines. One such object stands for several units: it
/// stays when one comes or goes. While nobody can do that, the object's menu does not offer it.

#include "core/ports/Port.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;
class Image;
struct AssetInfo;

struct ProducersPort {
    /// Nobody has collected what this one has made.
    Port<bool(const GameObject& producer)> hasUnitsToCollect{"hasUnitsToCollect"};
    Port<void(const AssetInfo&)> addUnit{"producers: addUnit"};
    Port<void(const AssetInfo&)> takeUnitBack{"producers: takeUnitBack"};
    /// The fill of the collect canvas, for bars without one of their own.
    Port<Ref<Image>()> collectFill{"collectFill"};
};

inline ProducersPort producersPort;

}  // namespace harvale
