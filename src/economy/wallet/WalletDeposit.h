#pragma once
/// Paying in: the player's own address for a currency, as text and as a QR code, with the rules that make a deposit
/// fail. These are confirmed once for each currency.

#include "core/widgets/QrTile.h"
#include "economy/wallet/WalletCurrency.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "server/Response.h"

namespace harvale {

class WalletDeposit : public Component {
    HARVALE_COMPONENT(WalletDeposit)
public:
    /// Also has the currency's address loaded when it is missing.
    void Show(const WalletCurrency& currency);

    /// "" while there is none.
    static std::string AddressOf(const std::string& currencyId);
    /// Asks the exchange for it. Without an answer nobody knows whether there is one.
    Task<Response> GetWalletDepositAddress(std::string currencyId);
    /// Sends the player to the page where his addresses are made.
    void OpenAddressEnablePopup();

protected:
    void OnStart() override;

private:
    Task<> OpenDepositPopup();
    void LoadDepositPopupDetails();
    void DepositAlertContinue();

    WalletCurrency currency;
    Needed<Button> depositNetworkBtn;
    Needed<GameObject> depositLoader;
    Needed<Text> depositNetworkTxt, depositDescriptionTxt;

    Needed<GameObject> depositAlertPopup;
    Needed<Text> depositPopupContent;
    Needed<Toggle> depositAlertPopupConfirmToggle;
    Needed<Button> depositAlertPopupContinueBtn;

    Needed<GameObject> depositPopup;
    Needed<Image> depositIcon;
    Needed<Text> depositTitleTxt, depositAddressTxt, networkTxt, depositImportantPoints;
    Needed<QrTile> depositAddressQrCodeImg;
    Needed<Button> depositAddressCopyBtn;

    Needed<GameObject> generateAddressPopup;
    Needed<Text> generateAddressTxt;
    Needed<Button> generateAddressBtn;
};

/// What makes a deposit of that currency fail, a line for each.
std::string DepositRules(const WalletCurrency& currency);

}  // namespace harvale
