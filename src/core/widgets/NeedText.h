#pragma once
/// One part of a cost, as "need/have". What is short is red and has a "!".
///
///     tile->FindBelow("Need")->GetComponent<NeedText>()->Show(rule.count, balance);
///
/// Stands beside the `Text` of `controls/NeedTile`.

#include "engine/text/Decimal.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class NeedText : public Component {
    HARVALE_COMPONENT(NeedText)
public:
    /// False when there is less than needed.
    bool Show(Decimal amountNeeded, Decimal amountOwned);

protected:
    void OnEnable() override;

private:
    Decimal need, have;
    std::string needColor, shortColor;  ///< names of the palette
};

}  // namespace harvale
