#pragma once
/// Saves a new address for withdrawals, in two steps: the address itself, then the PIN that the exchange sends by mail.
/// Without the PIN it stays, but no money can go there.

#include "economy/wallet/WalletAddresses.h"
#include "engine/ui/InputField.h"

namespace harvale {

class WalletNewAddress : public Component {
    HARVALE_COMPONENT(WalletNewAddress)
public:
    /// Where addresses for that currency are added from now on.
    void SetCurrency(const WalletCurrency& shown) { currency = shown; }

protected:
    void OnStart() override;

private:
    void OpenAddAddressPanel();
    Task<> SubmitAddBeneficiary();
    void OpenOtpPopup(const Beneficiary& added);
    Task<> SubmitAddBeneficiaryOtp();
    void CloseOtpPopup();

    WalletCurrency currency;
    int newBeneficiaryId = 0;  // waits for its PIN

    Needed<WalletAddresses> addresses;
    Needed<Button> addNewAddressBtn, zeroAddnewAddressButton;
    Needed<GameObject> addAddressPanel;
    Needed<Text> addAddressTitle;
    Needed<InputField> newAddressField, beneficiaryNameField, newAddressDescriptionField;
    Needed<Button> addAddressSubmitBtn;

    Needed<GameObject> otpPopup;
    Needed<InputField> otpField;
    Needed<Button> otpSubmitBtn, otpPopupCloseBtn;
};

}  // namespace harvale
