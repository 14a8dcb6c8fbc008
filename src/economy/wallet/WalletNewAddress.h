#pragma once
/// Saves a new address for withdrawals in two steps: the address itself, then the PIN that the exchange sends by mail.
/// Without the PIN the address is kept, but no money can be sent there.

#include "economy/wallet/WalletAddresses.h"
#include "engine/ui/InputField.h"

namespace harvale {

class WalletNewAddress : public Component {
    HARVALE_COMPONENT(WalletNewAddress)
public:
    /// Sets the currency for which addresses are added.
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
    int newBeneficiaryId = 0;  // address that waits for its PIN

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
