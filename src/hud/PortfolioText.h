#pragma once
/// What the player's things are worth, as it changes. Stands on a label or around one, such as the pill "Funds" on the
/// header of panels:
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

    std::string unit = "USDT";  ///< behind the number; "" for none
};

}  // namespace harvale
