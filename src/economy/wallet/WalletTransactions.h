#pragma once
/// The wallet's history: the latest withdrawals and deposits, newest first. The limits for withdrawals are checked
/// against it.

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
    /// Reloads the history from the exchange. The old one is kept until a new one has come.
    Task<> SetTransactionData();
    /// Adds a withdrawal that the player has just made in the game.
    void AddWithdrawal(const Withdraws& withdrawal);

    /// All known transactions, unsorted. While `withdrawDataFetched` is false, older withdrawals may be missing.
    const std::vector<TransactionData>& List() const { return transactionList; }
    bool withdrawDataFetched = false, depositDataFetched = false;
    Event<> onLoaded;

protected:
    void OnStart() override;

private:
    void OnTabOpened();
    void Forget(std::string_view type);
    void MergeLocalTransactions();
    void LoadTransactions();
    void ShowChosen();
    void CloseDetails();
    void ShowWalletDetails();

    std::vector<TransactionData> transactionList;
    std::vector<TransactionData> madeHere;  // withdrawals that the exchange's list may lack yet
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
