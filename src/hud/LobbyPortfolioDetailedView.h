#pragma once
/// What the player's worth consists of: tokens, USDT, TRX and all the rest.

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
