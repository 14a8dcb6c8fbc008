#pragma once
/// The exchange's message that one of the player's balances has changed, such as by a deposit or a trade.

#include <string>

#include "engine/json/Fields.h"

namespace harvale {

struct Balance {
    struct BalanceInfo {
        double balance = 0;  ///< available
        double locked = 0;
        std::string currency;  ///< the asset's id
        std::string ba;

        HARVALE_RECORD(BalanceInfo, balance, locked, currency, ba)
    };
    struct ParentData {
        BalanceInfo balance;

        HARVALE_RECORD(ParentData, balance)
    };

    /// Sets the player's balance to that in a stream's message. Ignores messages without a balance.
    static void BalanceUpdate(const std::string& balanceString);
};

}  // namespace harvale
