#pragma once
/// Shows the total value of the player's assets and keeps it up to date. Put it on a label or on an object around one,
/// such as the pill "Funds" on the header of panels:
///
///     "in": {"Funds": {"active": true, "PortfolioText": {}}}

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

class PortfolioText : public Component {
    HARVALE_COMPONENT(PortfolioText)
protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void Show(double value) const;

    std::string unit = "USDT";  ///< text behind the number; "" for none
};

}  // namespace harvale
