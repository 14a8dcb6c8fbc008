#pragma once
/// One currency in the wallet's list. A tap opens it.

#include "economy/wallet/WalletCurrency.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class WalletCurrencyBtn : public Component {
    HARVALE_COMPONENT(WalletCurrencyBtn)
public:
    /// Blank, and without effect, for a currency without an id: the catalogue doesn't know it.
    void InitItem(const WalletCurrency& currency);

protected:
    void OnCreate() override;
    void OnStart() override;
    /// Balances may have changed while another screen lay in front.
    void OnEnable() override { ShowAmounts(); }

private:
    void ShowAmounts();
    void CurrencySelected() const;

    WalletCurrency currency;
    Needed<GameObject> face, chosen;
    Needed<Image> icon;
    Needed<Text> idTxt, nameTxt, totalTxt, availableTxt, lockedTxt;
};

}  // namespace harvale
