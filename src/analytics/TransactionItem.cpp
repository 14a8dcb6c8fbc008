#include "analytics/TransactionItem.h"

#include "analytics/EventNames.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

struct ActionTransaction {
    PlayerAction action;
    const char* name;
    TransactionType type;
    bool isReceived;  ///< the asset was received, not spent
};

constexpr ActionTransaction transactions[] = {
    {PlayerAction::Sown, TransactionEventNames::Sow, TransactionType::In_game, false},
    {PlayerAction::Watered, TransactionEventNames::Watering, TransactionType::In_game, false},
    {PlayerAction::Harvested, TransactionEventNames::Harvest, TransactionType::In_game, true},
    {PlayerAction::WeedCleared, TransactionEventNames::WeedRemoval, TransactionType::Conversion, true},
    {PlayerAction::Collected, TransactionEventNames::CollectWater, TransactionType::In_game, true},
    {PlayerAction::GrindingStarted, TransactionEventNames::Grinding, TransactionType::In_game, false},
    {PlayerAction::ExtractConverted, TransactionEventNames::HVXMiningSingle, TransactionType::Conversion, false},
    {PlayerAction::GoodsMined, TransactionEventNames::HVXBurningAssets, TransactionType::Conversion, true},
};

std::string NameOf(const std::string& assetId, const Shared<AssetDetails>& asset) {
    if (assetId == "hvx") return "HVX";
    if (assetId == "usdt") return "USDT";
    return asset ? asset->name : "Name : NA ";
}

std::string CategoryOf(const std::string& assetId, const Shared<AssetDetails>& asset) {
    if (assetId == "hvx") return "IGC";
    if (assetId == "usdt") return "usdt";
    if (assetId == "en" || assetId == "sbf") return "Craft";
    if (assetId == "water") return "Utility";
    return asset ? asset->category : "Type : NA ";
}

}  // namespace

TransactionItem TransactionItem::GetTransactionItem(const std::string& assetId, double amount) {
    const Shared<AssetDetails> asset =
        AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
    return {.Id = assetId,
            .Name = NameOf(assetId, asset),
            .Type = CategoryOf(assetId, asset),
            .Amount = amount,
            .IsCurrency = assetId == "hvx" || assetId == "usdt",
            .IsRealCurrency = assetId == "usdt"};
}

std::optional<EconomyTransaction> EconomyTransaction::Of(const CompletedAction& action) {
    const auto* known = std::find_if(std::begin(transactions), std::end(transactions),
                                     [&](const ActionTransaction& each) { return each.action == action.what; });
    if (known == std::end(transactions) || action.assetId.empty()) return std::nullopt;
    EconomyTransaction transaction{.name = known->name, .type = known->type, .location = action.where.name};
    if (action.assetId == "pow") transaction.name = TransactionEventNames::CollectPower;
    (known->isReceived ? transaction.received
                       : transaction.spent) = {TransactionItem::GetTransactionItem(action.assetId, action.count)};
    return transaction;
}

}  // namespace harvale
