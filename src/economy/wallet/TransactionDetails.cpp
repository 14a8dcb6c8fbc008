/*
 * Shows one transaction and keeps what its two buttons need later. The listeners are added once
 * and read the fields when clicked, so they act on the transaction shown last.
 */
#include "economy/wallet/TransactionDetails.h"

#include "core/CopyToClipboard.h"
#include "core/WebView.h"
#include "engine/text/Text.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TransactionDetails, Component, transactionStatusTxt, transactionAmountTxt,
                         transactionAddressTxt, transactionNoteTxt, transactionFeeTxt, copyTxIdBtn, checkExplorerBtn)

void TransactionDetails::OnCreate() {
    copyTxIdBtn->onClick.Add([this] { CopyToClipboard::CopyText(txid, false); });
    checkExplorerBtn->onClick.Add([this] { WebView::instance()->OpenWebView(pageTitle, page); });
}

void TransactionDetails::Show(const TransactionData& transaction, const std::string& explorerPage) {
    txid = transaction.txid;
    page = explorerPage;
    pageTitle = transaction.type + " Details";
    transactionStatusTxt->SetText(transaction.Status());
    transactionAmountTxt->SetText(transaction.amount + ToUpper(transaction.currency));
    // Deposits may come without a known address, so a word stands in for the empty text.
    transactionAddressTxt->SetText(transaction.rid.empty() ? "Unknown" : transaction.rid);
    transactionNoteTxt->SetText(transaction.note.empty() ? "None" : transaction.note);
    transactionFeeTxt->SetText(transaction.fee);
    // Without an id there is nothing to copy. The explorer button needs both the id and a page to
    // open.
    copyTxIdBtn->SetInteractable(!txid.empty());
    checkExplorerBtn->SetInteractable(!txid.empty() && !page.empty());
}

}  // namespace harvale
