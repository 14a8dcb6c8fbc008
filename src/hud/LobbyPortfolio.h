#pragma once
/// The lobby's strip with the total value of the player's assets, and its change since the value that the server has
/// stored. A tap shows the parts of the value.

#include <string>

#include "core/widgets/PriceChange.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "server/Response.h"

namespace harvale {

class LobbyPortfolio : public SingletonMono<LobbyPortfolio> {
    HARVALE_COMPONENT(LobbyPortfolio)
public:
    /// Change of the total value, in percent of the present one; 0 while it is unknown.
    double GetPortfolioDifference() const { return portfolioDifference; }

protected:
    void OnStart() override;

private:
    void UpdatePortfolioValue(double portfolio);
    void EnablePortfolio();
    Task<> LoadOlderValue();
    void ShowDifference();

    Needed<Text> portfolioValueText;
    Needed<PriceChange> percentageValueText;
    Needed<Button> plusButton;
    Needed<Button> stripButton;

    double currentPortfolioValue = 0;
    double portfolioDifference = 0;
    bool isOldPortfolioValueUpdated = false;  // the stored value was loaded in this scene
    bool isAsking = false;
};

}  // namespace harvale
