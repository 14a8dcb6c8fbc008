#include "mining/station/HVXMiningGoodOrder.h"

#include "engine/text/Numbers.h"
#include "mining/SettleStart.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/Deeds.h"

namespace harvale {

bool HVXMiningGoodOrder::CanCraft() const {
    return std::ranges::all_of(craftableGood.requirements, [this](const auto& part) {
        const auto& [assetId, amount] = part;
        return amount * selectedItemQuantity <= AllAssetsData::instance()->GetAvailableBal(assetId);
    });
}

Task<HVXMiningGoodOrder::Outcome> HVXMiningGoodOrder::Attempt(HVXMiningGoodOrder order) {
    const int quantity = order.selectedItemQuantity;
    if (quantity == 0) co_return Outcome{false, "Please select item quantity", PopupMessageType::WARNING};
    if (!order.CanCraft())
        co_return Outcome{false, std::string("Insufficient extracts to craft the good") + (quantity > 1 ? "s" : ""),
                          PopupMessageType::WARNING};
    const Response reply = co_await HV_Requests::instance()->MineHVX(order.craftableGood.assetId, quantity);
    const Response outcome = co_await SettleStart(reply);
    if (!outcome.success)
        co_return Outcome{false, outcome.statusMessage,
                          outcome.statusCode == 422 ? PopupMessageType::WARNING : PopupMessageType::FAILURE};
    TellDeed({Deed::GoodsMined, AssetIds::HVX, RoundHalfEven(order.craftableGood.hvxAmount * quantity, 2)});
    co_return Outcome{.isPlaced = true};
}

}  // namespace harvale
