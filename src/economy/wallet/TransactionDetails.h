#pragma once
/// All about one withdrawal or deposit, and the way to it on the blockchain.

#include "economy/wallet/TransactionData.h"
#include "engine/ui/Button.h"

namespace harvale {

class TransactionDetails : public Component {
    HARVALE_COMPONENT(TransactionDetails)
public:
    /// `explorerPage` is "" while nobody knows where the blockchain can be seen.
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
