#pragma once
/// The lobby's strip with what the player's things are worth, and how that has changed since the server last wrote it
/// down. A tap leads to the parts that it consists of.

#include <string>

#include "core/widgets/PriceChange.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "server/Response.h"

namespace harvale {

class LobbyPortfolio : public SingletonMono<LobbyPortfolio> {
    HARVALE_COMPONENT(LobbyPortfolio)
public:
    /// Percent of the present value; 0 while nothing is known.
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
    bool isOldPortfolioValueUpdated = false;  // in this scene
    bool isAsking = false;
};

}  // namespace harvale
