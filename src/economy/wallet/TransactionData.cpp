/*
 * Brings withdrawals and deposits into one form, so that the history can sort and show them
 * together. Amounts stay text, while dates are parsed to be comparable.
 */
#include "economy/wallet/TransactionData.h"

#include <algorithm>
#include <functional>

#include "engine/text/Text.h"

namespace harvale {

TransactionData::TransactionData(const Withdraws& withdrawal)
    : id(withdrawal.id),
      type(WITHDRAW),
      currency(withdrawal.currency),
      state(withdrawal.state),
      amount(withdrawal.amount),
      fee(withdrawal.fee),
      txid(withdrawal.blockchain_txid),
      rid(withdrawal.rid),
      note(withdrawal.note),
      created_at(DateTime::Parse(withdrawal.created_at)),
      updated_at(DateTime::Parse(withdrawal.updated_at)) {}

// The receiver's address comes from the caller rather than the deposit record. `updated_at` isn't
// set here and keeps its default.
TransactionData::TransactionData(const Deposits& deposit, const std::string& address)
    : id(deposit.id),
      type(DEPOSIT),
      currency(deposit.currency),
      state(deposit.state),
      amount(deposit.amount),
      fee(deposit.fee),
      txid(deposit.txid),
      rid(address),
      note("N/A"),
      created_at(DateTime::Parse(deposit.created_at)) {}

std::string TransactionData::Status() const {
    // Two different words of the exchange count as completed, in upper or lower case.
    const bool isDone = EqualsIgnoreCase(state, "succeed") || EqualsIgnoreCase(state, "collected");
    return type + (isDone ? " Completed" : " Pending");
}

std::vector<TransactionData> NewestFirst(std::vector<TransactionData> transactions) {
    // Works on the parameter's own copy, so the caller's list keeps its order.
    std::ranges::stable_sort(transactions, std::greater<>(), &TransactionData::created_at);
    return transactions;
}

}  // namespace harvale
