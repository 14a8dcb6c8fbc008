#pragma once
/// Shows the parts of the total value of the player's assets: HVX, USDT, TRX and all others.

#include <string_view>

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class LobbyPortfolioDetailedView : public SingletonMono<LobbyPortfolioDetailedView, Panel> {
    HARVALE_COMPONENT(LobbyPortfolioDetailedView)
protected:
    void OnStart() override;
    void OnOpened() override { ShowValues(); }
    void OnSecond() override;

private:
    void ShowValues() const;

    Needed<Text> totalPortfolioValueText, hvxValueText, usdtValueText, trxValueText, otherAssetsValueText;
    Needed<Text> portfolioDifferenceText;
    Needed<Button> hvxButton, usdtButton, trxButton;
};

}  // namespace harvale
