#pragma once
/// Goods that the player spends or receives, as analytics events describe them.

#include <optional>
#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "session/PlayerActions.h"

namespace harvale {

enum class TransactionType { Conversion, In_game, Purchase };
HARVALE_ENUM(TransactionType, Conversion, In_game, Purchase)

struct TransactionItem {
    std::string Id;  ///< the asset's id
    std::string Name, Type;
    double Amount = 0;
    bool IsCurrency = false;
    bool IsRealCurrency = false;  ///< money that also has a value outside the game

    static TransactionItem GetTransactionItem(const std::string& assetId, double amount);
};

struct EconomyTransaction {
    std::string name;  ///< one of `TransactionEventNames`
    TransactionType type = TransactionType::In_game;
    std::vector<TransactionItem> spent, received;
    std::string location;  ///< name of the farm object; "" for actions in a panel

    /// None for actions that analytics doesn't describe, such as feeding, and for a weed with nothing below it.
    static std::optional<EconomyTransaction> Of(const CompletedAction& action);
};

}  // namespace harvale
