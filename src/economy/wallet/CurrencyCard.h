#pragma once
/// What the player has of a currency, at the right of every page of the wallet. `economy/wallet/CurrencyPane` is its
/// template.

#include "engine/ui/Graphic.h"
#include "session/MyFundsData.h"

namespace harvale {

class CurrencyCard : public Component {
    HARVALE_COMPONENT(CurrencyCard)
public:
    void Show(const MyFundsAssetData& funds, const std::string& owner, int64_t totalAssets);

private:
    Needed<Text> cardId, cardTotal, cardOwner, cardAvailable, cardLocked, totalAssetsTxt;
    Needed<Image> cardIcon;
};

}  // namespace harvale
