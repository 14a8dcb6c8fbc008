#include "economy/wallet/WalletTransactions.h"

#include "core/WebView.h"
#include "economy/wallet/WalletDeposit.h"
#include "economy/wallet/WalletTransactionItem.h"
#include "server/HV_Requests.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr int latest = 50;
constexpr size_t mostWithoutPage = 24;  // with more transactions, a button opens the web page of withdrawals
constexpr const char* historyPage = "Withdraw History";

}  // namespace

HARVALE_DEFINE_COMPONENT(WalletTransactions, Component, transactionsTab, transactionsTable, transactionsLoader,
                         emptyTransactionsDisplay, transactionsNetworkError, viewMoreBtn, walletHolder,
                         selectedTransactionViewHolder, currenciesListPanel)

void WalletTransactions::OnStart() {
    transactionsTab->onChanged.Add([this](bool isOn) { isOn ? OnTabOpened() : CloseDetails(); });
    transactionsNetworkError->onRetry.Add([this] { Run(SetTransactionData()); });
    viewMoreBtn->onClick.Add([] {
        const auto& pages = AllAssetsData::instance()->launchData->settings.history_urls.urls;
        const WebViewUrl* page = FindBy(pages, &WebViewUrl::name, std::string_view(historyPage));
        if (page) WebView::instance()->OpenWebView(page->name, page->url);
    });
}

void WalletTransactions::OnTabOpened() {
    transactionsNetworkError->Reset();
    if (!loads.IsUnderWay() && !(withdrawDataFetched && depositDataFetched)) transactionsNetworkError->Show();
}

// --- The list --------------------------------------------------------------------------------------------------------

Task<> WalletTransactions::SetTransactionData() {
    transactionsNetworkError->Hide();
    transactionsTable->object().SetActive(false);
    const Latest::Turn turn = loads.Begin(transactionsLoader);
    auto askForWithdrawals = HV_Requests::instance()->GetWithdraws(1, latest);
    auto askForDeposits = HV_Requests::instance()->GetDeposits(1, latest);
    const auto withdrawals = co_await askForWithdrawals;
    const auto deposits = co_await askForDeposits;
    if (!turn.Counts()) co_return;
    withdrawDataFetched = withdrawals.success && withdrawals.result;
    depositDataFetched = deposits.success && deposits.result;
    if (!withdrawDataFetched) Log::Error("Get withdraws data failed!");
    if (!depositDataFetched) Log::Error("Get deposits data failed!");
    if (withdrawDataFetched) {
        Forget(TransactionData::WITHDRAW);
        for (const Withdraws& withdrawal : *withdrawals.result) transactionList.emplace_back(withdrawal);
    }
    MergeLocalTransactions();
    if (depositDataFetched) {
        Forget(TransactionData::DEPOSIT);
        for (const Deposits& deposit : *deposits.result) {
            transactionList.emplace_back(deposit, WalletDeposit::AddressOf(deposit.currency));
        }
    }
    if (!withdrawDataFetched || !depositDataFetched) transactionsNetworkError->Show();
    LoadTransactions();
}

/// Removes all entries of a type before the reloaded ones are added.
void WalletTransactions::Forget(std::string_view type) {
    std::erase_if(transactionList, [type](const TransactionData& transaction) { return transaction.type == type; });
}

void WalletTransactions::AddWithdrawal(const Withdraws& withdrawal) {
    madeHere.emplace_back(withdrawal);
    MergeLocalTransactions();
    if (!loads.IsUnderWay()) LoadTransactions();
}

void WalletTransactions::MergeLocalTransactions() {
    for (const TransactionData& made : madeHere) {
        const bool isKnown = std::ranges::any_of(
            transactionList, [&](const TransactionData& t) { return t.type == made.type && t.id == made.id; });
        if (!isKnown) transactionList.push_back(made);
    }
}

void WalletTransactions::LoadTransactions() {
    transactionsTable->object().SetActive(true);
    transactionsTable->Show<WalletTransactionItem>(
        NewestFirst(transactionList), [this](WalletTransactionItem& row, const TransactionData& transaction) {
            row.InitItem(transaction);
            const Ref<Toggle> toggle = row.GetComponent<Toggle>();
            toggle->SetWithoutEvent(false);
            toggle->onChanged.RemoveAll();
            toggle->onChanged.Add([this](bool) { ShowChosen(); });
        });
    viewMoreBtn->object().SetActive(transactionList.size() > mostWithoutPage);
    emptyTransactionsDisplay->SetActive(transactionList.empty() && withdrawDataFetched && depositDataFetched);
    ShowWalletDetails();
    onLoaded.Raise();
}

// --- One of them -----------------------------------------------------------------------------------------------------

void WalletTransactions::ShowChosen() {
    const Ref<Toggle> chosen = transactionsTable->GetComponent<ToggleGroup>()->Chosen();
    if (!chosen) return ShowWalletDetails();
    const TransactionData& transaction = chosen->GetComponent<WalletTransactionItem>()->Shown();
    walletHolder->SetActive(false);
    selectedTransactionViewHolder->object().SetActive(true);
    selectedTransactionViewHolder->Show(transaction,
                                        currenciesListPanel->ExplorerPage(transaction.currency, transaction.txid));
}

void WalletTransactions::CloseDetails() {
    transactionsTable->GetComponent<ToggleGroup>()->SetAllOff(false);
    ShowWalletDetails();
}

/// Hides the transaction's details and shows the wallet's card again.
void WalletTransactions::ShowWalletDetails() {
    selectedTransactionViewHolder->object().SetActive(false);
    walletHolder->SetActive(true);
}

}  // namespace harvale
