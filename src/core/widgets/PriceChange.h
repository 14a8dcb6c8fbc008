#pragma once
/// How the price of an asset has moved: a sign, the number and a colour for good or bad.
///
///     change->Show("-2.5%");        // "2.5%" with the icon "down"
///     change->ShowWithoutSign();    // "N.A": it has no market
///
/// `controls/PriceChange` is its template.

#include "engine/ui/Graphic.h"

namespace harvale {

class PriceChange : public Component {
    HARVALE_COMPONENT(PriceChange)
public:
    /// Takes the market's text. An unchanged price looks like a risen one; an empty text means that there is no market.
    void Show(const std::string& percentage);
    /// Shows the text in grey and without the sign, for assets that have no price change.
    void ShowWithoutSign(const std::string& text = "N.A");
    /// In percent, below 0 for a fallen price.
    static double ValueOf(const std::string& percentage);

protected:
    void OnEnable() override;

private:
    void ShowIn(Color color, const std::string& text);

    std::string change;  // percentage from the scene file or the last `Show`
    Ref<Image> sign;
    Ref<Text> number;
    Color upColor, downColor, noneColor;
};

}  // namespace harvale
