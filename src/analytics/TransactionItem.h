#pragma once
/// One side of a trade between the player and the game: what was spent, or what came of it.

#include <optional>
#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "session/Deeds.h"

namespace harvale {

enum class TransactionType { Conversion, In_game, Purchase };
HARVALE_ENUM(TransactionType, Conversion, In_game, Purchase)

struct TransactionItem {
    std::string Id;  ///< of the asset
    std::string Name, Type;
    double Amount = 0;
    bool IsCurrency = false;
    bool IsRealCurrency = false;  ///< money that is also worth something outside the game

    static TransactionItem GetTransactionItem(const std::string& assetId, double amount);
};

struct EconomyTransaction {
    std::string name;  ///< of `TransactionEventNames`
    TransactionType type = TransactionType::In_game;
    std::vector<TransactionItem> spent, received;
    std::string location;  ///< the farm object or panel; "" for none

    /// None for a deed that moves no goods.
    static std::optional<EconomyTransaction> Of(const DoneDeed& deed);
};

}  // namespace harvale
