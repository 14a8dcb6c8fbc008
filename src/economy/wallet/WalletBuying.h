#pragma once
/// The ways to buy a currency: on the exchange, or by card from an outside service, whose terms the player accepts
/// once.

#include "core/widgets/ToggleSwitch.h"
#include "economy/wallet/WalletCurrency.h"

namespace harvale {

class WalletBuying : public Component {
    HARVALE_COMPONENT(WalletBuying)
public:
    void Show(const WalletCurrency& currency);

protected:
    void OnStart() override;

private:
    void OpenMarket() const;
    void OpenCardPurchase();
    void AcceptTerms();

    std::string currencyId;
    Needed<Button> buyOnExchangeBtn, buyThirdPartyEnabler;
    Needed<GameObject> buyNotEnabledContent;

    Needed<GameObject> termsPopup;
    Needed<ToggleSwitch> termsConditionsToggle;
    Needed<Button> termsLinkBtn, openCardPurchaseBtn;
};

}  // namespace harvale
