#pragma once
/// The wallet's history: the latest withdrawals and deposits, newest first. The limits of withdrawals count by it.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "economy/wallet/TransactionData.h"
#include "economy/wallet/TransactionDetails.h"
#include "economy/wallet/WalletCurrencies.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class WalletTransactions : public Component {
    HARVALE_COMPONENT(WalletTransactions)
public:
    /// Asks the exchange. Until it has answered, the history stands as it was.
    Task<> SetTransactionData();
    /// One that was made here a moment ago.
    void AddWithdrawal(const Withdraws& withdrawal);

    /// In no order. Without `withdrawDataFetched`, it has only the withdrawals that were made here.
    const std::vector<TransactionData>& List() const { return transactionList; }
    bool withdrawDataFetched = false, depositDataFetched = false;
    Event<> onLoaded;

protected:
    void OnStart() override;

private:
    void OnTabOpened();
    void Forget(std::string_view type);
    void TakeMadeHere();
    void LoadTransactions();
    void ShowChosen();
    void CloseDetails();
    void ShowWalletDetails();

    std::vector<TransactionData> transactionList;
    std::vector<TransactionData> madeHere;  // an answer under way may not know them yet
    Latest loads{*this};

    Needed<Toggle> transactionsTab;
    Needed<CardList> transactionsTable;
    Needed<GameObject> transactionsLoader, emptyTransactionsDisplay;
    Needed<RetryStrip> transactionsNetworkError;
    Needed<Button> viewMoreBtn;
    Needed<GameObject> walletHolder;
    Needed<TransactionDetails> selectedTransactionViewHolder;
    Needed<WalletCurrencies> currenciesListPanel;
};

}  // namespace harvale
