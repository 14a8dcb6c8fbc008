#pragma once
/// Sends money to one of the player's saved addresses. If no clear reply comes, he is told to look at his transactions
/// before he tries again, so that he doesn't pay twice.

#include "core/Panel.h"
#include "economy/wallet/CurrencyCard.h"
#include "economy/wallet/WalletAddresses.h"
#include "economy/wallet/WalletDeposit.h"
#include "economy/wallet/WalletTransactions.h"
#include "economy/wallet/WithdrawalRules.h"
#include "engine/ui/InputField.h"
#include "server/Response.h"

namespace harvale {

/// A line of facts, such as the limit for 24 hours. In its text {0} is the currency, {1} its network, {2} the smallest
/// deposit, {3} the smallest withdrawal, {4} and {5} are the limits for 24 and 72 hours, {6} is the network's name for
/// players, {7} and {8} are the sums already withdrawn in 24 and 72 hours.
struct WithdrawalInstruction {
    std::string label, text;

    HARVALE_RECORD(WithdrawalInstruction, label, text)
};

class WithdrawalForm : public Component {
    HARVALE_COMPONENT(WithdrawalForm)
public:
    /// Sets the currency for the next withdrawals.
    void SetCurrency(const WalletCurrency& shown);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    Task<> OpenWithdrawView(Beneficiary chosen, Ref<Button> tapped);
    void ShowInstructions();
    void UpdateWithdrawAmountDetails();
    WithdrawalRoom Room() const;

    Task<> WithdrawNow();
    bool CanPayFee() const;
    void OpenInsufficientWithdrawFeePopup();
    Task<> SubmitWithdraw(double amount, std::string otp);
    void UpdateTransactions(const ResponseOf<Withdraws>& reply);

    WalletCurrency currency;
    Beneficiary address;
    std::vector<WithdrawalInstruction> instructionList;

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
