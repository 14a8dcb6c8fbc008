#pragma once
/// One currency in the wallet's list. A tap opens it.

#include "economy/wallet/WalletCurrency.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class WalletCurrencyBtn : public Component {
    HARVALE_COMPONENT(WalletCurrencyBtn)
public:
    /// Shows a currency. Without an id, which means that the catalogue doesn't know it, the row is blank and can't be
    /// tapped.
    void InitItem(const WalletCurrency& currency);

protected:
    void OnCreate() override;
    void OnStart() override;
    /// Updates the balances, which may have changed while another screen was open.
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
