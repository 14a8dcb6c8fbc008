#pragma once
/// What the exchange says when one of the player's balances has changed: by a deposit, a trade or a reward.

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

    /// Takes a message of a stream. One that is no balance changes nothing.
    static void BalanceUpdate(const std::string& balanceString);
};

}  // namespace harvale
