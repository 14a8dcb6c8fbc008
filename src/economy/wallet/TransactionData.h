#pragma once
/// A withdrawal or deposit in the wallet's history.

#include <string>
#include <vector>

#include "engine/text/DateTime.h"
#include "server/records/Wallet.h"

namespace harvale {

struct TransactionData {
    static constexpr const char* WITHDRAW = "Withdraw";
    static constexpr const char* DEPOSIT = "Deposit";

    int id = 0;  ///< unique within its type
    std::string type, currency, state;
    std::string amount, fee;  ///< as the exchange sends them
    std::string txid;         ///< id on the blockchain; "" while the transaction isn't there yet
    std::string rid;          ///< the receiver's address; "" for deposits to an unknown address
    std::string note;
    DateTime created_at, updated_at;  ///< the earliest possible date if the exchange sends none

    TransactionData() = default;
    explicit TransactionData(const Withdraws& withdrawal);
    TransactionData(const Deposits& deposit, const std::string& address);

    /// "Withdraw Completed", "Deposit Pending"
    std::string Status() const;
};

/// Sorts by date. Transactions without a date come last; those of the same time keep their order.
std::vector<TransactionData> NewestFirst(std::vector<TransactionData> transactions);

}  // namespace harvale
