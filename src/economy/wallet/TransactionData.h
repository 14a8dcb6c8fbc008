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

    int id = 0;  ///< among those of its type
    std::string type, currency, state;
    std::string amount, fee;  ///< as the exchange sends them
    std::string txid;         ///< on the blockchain; "" while it isn't there yet
    std::string rid;          ///< the address that it went to; "" for a deposit to an address that isn't known here
    std::string note;
    DateTime created_at, updated_at;  ///< the earliest date where the exchange's text is none

    TransactionData() = default;
    explicit TransactionData(const Withdraws& withdrawal);
    TransactionData(const Deposits& deposit, const std::string& address);

    /// "Withdraw Completed", "Deposit Pending"
    std::string Status() const;
};

/// Those without a date come last; those of one moment keep their order.
std::vector<TransactionData> NewestFirst(std::vector<TransactionData> transactions);

}  // namespace harvale
