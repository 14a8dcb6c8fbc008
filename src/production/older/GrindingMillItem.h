#pragma once
/// A mill that the older panel offers: its farm, its number, and when it is free. A tap chooses it.

#include "engine/ui/Graphic.h"
#include "production/mill/GrindingRules.h"

namespace harvale {

class GrindingMillItem : public Component {
    HARVALE_COMPONENT(GrindingMillItem)
public:
    void Show(const MillOffer& offer);

protected:
    void OnCreate() override;

private:
    Needed<Text> name, caption;
    MillOffer offer;
};

}  // namespace harvale
