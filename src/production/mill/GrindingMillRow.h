#pragma once
/// A mill that takes the order, with the time until it is free.

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"
#include "production/mill/GrindingRules.h"

namespace harvale {

class GrindingMillRow : public Component {
    HARVALE_COMPONENT(GrindingMillRow)
public:
    void LoadMillData(const MillOffer& offer);

private:
    Needed<Text> millName, availableInTimeText;
    Needed<GameObject> freeMillObj;
};

}  // namespace harvale
