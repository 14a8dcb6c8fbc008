#pragma once
/// A withdrawal or deposit in the wallet's history. While it is chosen, its details show beside the list.

#include "economy/wallet/TransactionData.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class WalletTransactionItem : public Component {
    HARVALE_COMPONENT(WalletTransactionItem)
public:
    void InitItem(const TransactionData& transaction);
    const TransactionData& Shown() const { return shown; }

private:
    TransactionData shown;
    Needed<Image> sign;
    Needed<Text> assetTxt, dateTxt, timeTxt, typeTxt, stateTxt, feeTxt, amountTxt;
};

}  // namespace harvale
