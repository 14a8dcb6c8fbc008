#pragma once
/// Sends money to one of the player's saved addresses. It goes once, to the address that the player has chosen, and
/// nobody says that it didn't go unless the exchange has refused.

#include "core/Panel.h"
#include "core/Unread.h"
#include "economy/wallet/CurrencyCard.h"
#include "economy/wallet/WalletAddresses.h"
#include "economy/wallet/WalletDeposit.h"
#include "economy/wallet/WalletTransactions.h"
#include "economy/wallet/WithdrawalRules.h"
#include "engine/ui/InputField.h"
#include "server/Response.h"

namespace harvale {

/// A line of the account's limits. In its text {0} is the currency, {1} its network and {6} what players call that, {2}
/// the smallest deposit, {3} the smallest withdrawal; {4} and {5} are the limits of 24 and 72 hours, {7} and {8} what
/// has been withdrawn in them.
struct WithdrawalInstruction {
    std::string label, text;

    HARVALE_RECORD(WithdrawalInstruction, label, text)
};

class WithdrawalForm : public Component {
    HARVALE_COMPONENT(WithdrawalForm)
public:
    /// The currency whose addresses can be chosen from now on.
    void SetCurrency(const WalletCurrency& shown);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    Task<> OpenWithdrawView(Beneficiary chosen, Ref<Button> tapped);
    void ShowInstructions();
    void UpdateWithdrawAmountDetails();
    WithdrawalRoom Room() const;

    void WithdrawNow();
    bool CanPayFee() const;
    void OpenInsufficientWithdrawFeePopup();
    Task<> SubmitWithdraw(double amount, std::string otp);
    void TakeOutcome(const ResponseOf<Withdraws>& reply);

    WalletCurrency currency;
    Beneficiary address;
    std::vector<WithdrawalInstruction> instructionList;
    Unread emptyForm;

    Needed<WalletAddresses> addresses;
    Needed<WalletDeposit> deposit;
    Needed<WalletTransactions> transactions;

    Needed<GameObject> withdrawView;
    Needed<Text> withdrawTitle, selectedAddressName, selectedAddress, selectedAddressDescription;
    Needed<Button> changeAddressBtn;
    Needed<InputField> amountField, _2faCodeField;
    Needed<GameObject> amountErrorImage;
    Needed<Text> amountText, amountErrorDisplayText, youReceiveTxt, withdrawFeeTxt;
    Needed<Button> withdrawNowBtn;
    Needed<CardList> withdrawInfoParent;

    Needed<GameObject> insufficientWithdrawFeePopup;
    Needed<Text> iwfTitleTxt, iwfSubTxt;
    Needed<Button> iwfBuyBtn, iwfCancelBtn;
};

}  // namespace harvale
