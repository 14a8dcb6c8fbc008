#pragma once
/// Details of a withdrawal or deposit, with a button that shows it on the blockchain.

#include "economy/wallet/TransactionData.h"
#include "engine/ui/Button.h"

namespace harvale {

class TransactionDetails : public Component {
    HARVALE_COMPONENT(TransactionDetails)
public:
    /// `explorerPage` is the URL that shows the transaction on the blockchain; "" when unknown.
    void Show(const TransactionData& transaction, const std::string& explorerPage);

protected:
    void OnCreate() override;

private:
    std::string txid, pageTitle, page;
    Needed<Text> transactionStatusTxt, transactionAmountTxt, transactionAddressTxt, transactionNoteTxt,
        transactionFeeTxt;
    Needed<Button> copyTxIdBtn, checkExplorerBtn;
};

}  // namespace harvale
