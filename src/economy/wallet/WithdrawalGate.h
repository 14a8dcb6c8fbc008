#pragma once
/// The "Withdraw" page of a currency. It shows what the player has to do before he may withdraw, and then his
/// addresses.

#include "economy/wallet/WalletAddresses.h"
#include "economy/wallet/WalletCurrency.h"
#include "engine/ui/Button.h"

namespace harvale {

class WithdrawalGate : public Component {
    HARVALE_COMPONENT(WithdrawalGate)
public:
    /// Shows the page for this currency, by the present state of the profile.
    void Show(const WalletCurrency& shown);

protected:
    void OnStart() override;

private:
    void ShowTwoFactor(bool isOn);
    void ShowIdentity(bool isAsked);

    WalletCurrency currency;

    Needed<GameObject> withdrawSecurityPanel, withdrawDisabledContent, savedAddresses;
    Needed<WalletAddresses> addresses;

    Needed<Text> enable2faKycLabelText;
    Needed<GameObject> twoFAStatusBox;
    Needed<Button> enable2FAButton;
    Needed<GameObject> kycRow, kycStatusBox;
    Needed<Text> kycStatusText;
    Needed<Button> kycStatusTextBtn, startKycButton, viewStatusButton;
};

}  // namespace harvale
