#pragma once
/// Keeps the label on its object at what the player's things are worth.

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

    std::string unit;  ///< behind the number; "" for none
};

}  // namespace harvale
