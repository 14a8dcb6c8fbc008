#pragma once
/// Shows one part of a cost as "need/have". If the player has too little, the need is red with a "!".
///
///     tile->FindDescendant("Need")->GetComponent<NeedText>()->Show(rule.count, balance);
///
/// Put it on the object of a `Text`, as in `controls/NeedTile`.

#include "engine/text/Decimal.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class NeedText : public Component {
    HARVALE_COMPONENT(NeedText)
public:
    /// False if the player has less than needed.
    bool Show(Decimal amountNeeded, Decimal amountOwned);

protected:
    void OnEnable() override;

private:
    Decimal need, have;
    std::string needColor, shortColor;  ///< names of colours in the palette
};

}  // namespace harvale
