#pragma once
/// What the player's things are worth, on the header of a panel. Stands on the pill "Funds" of `frames/Panel`.

#include "engine/ui/Graphic.h"

namespace harvale {

class PortfolioText : public Component {
    HARVALE_COMPONENT(PortfolioText)
protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void UpdatePortfolioValue(double portfolio);
};

}  // namespace harvale
