#pragma once
/// Card with the player's balances of a currency, at the right of every page of the wallet.
/// `economy/wallet/CurrencyPane` is its template.

#include "engine/ui/Graphic.h"
#include "session/MyFundsData.h"

namespace harvale {

class CurrencyCard : public Component {
    HARVALE_COMPONENT(CurrencyCard)
public:
    void Show(const MyFundsAssetData& funds, const std::string& owner);

protected:
    void OnEnable() override { ShowAmounts(); }
    void OnSecond() override { ShowAmounts(); }

private:
    void ShowAmounts() const;

    Needed<Text> cardId, cardTotal, cardOwner, cardAvailable, cardLocked, totalAssetsTxt;
    Needed<Image> cardIcon;
    std::string currencyId;
};

}  // namespace harvale
