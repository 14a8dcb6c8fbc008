#include "mining/station/HVXMiningGoodOrder.h"

#include "mining/Minings.h"
#include "session/AllAssetsData.h"

namespace harvale {

bool HVXMiningGoodOrder::CanCraft() const {
    return std::ranges::all_of(craftableGood.requirements, [this](const auto& part) {
        const auto& [assetId, amount] = part;
        return AllAssetsData::instance()->HasEnough(assetId, amount * selectedItemQuantity);
    });
}

Task<HVXMiningGoodOrder::Outcome> HVXMiningGoodOrder::Attempt(HVXMiningGoodOrder order) {
    const int quantity = order.selectedItemQuantity;
    if (quantity == 0) co_return Outcome{false, "Please select item quantity", PopupMessageType::WARNING};
    if (!order.CanCraft())
        co_return Outcome{false, std::string("Insufficient extracts to craft the good") + (quantity > 1 ? "s" : ""),
                          PopupMessageType::WARNING};
    const HVXMiningGood& good = order.craftableGood;
    const Response reply = co_await Minings::OrderGoods(good.assetId, quantity, good.hvxAmount);
    if (reply.success) co_return Outcome{.isPlaced = true};
    co_return Outcome{false, reply.statusMessage,
                      reply.statusCode == 422 ? PopupMessageType::WARNING : PopupMessageType::FAILURE};
}

}  // namespace harvale
