#pragma once
/// An order for goods. They are made from what the barn holds, and the mining that turns them into HVX begins at once.
///
///     order.SetItemQuantity(3);
///     const HVXMiningGoodOrder::Outcome outcome = co_await order.AttemptCrafting();

#include "core/PopupMessage.h"
#include "engine/scene/Coroutine.h"
#include "session/CraftableGoods.h"

namespace harvale {

class HVXMiningGoodOrder {
public:
    /// `message` tells why nothing was ordered.
    struct Outcome {
        bool isPlaced = false;
        std::string message;
        PopupMessageType type = PopupMessageType::SUCCESS;
    };

    explicit HVXMiningGoodOrder(HVXMiningGood good) : craftableGood(std::move(good)) {}

    void SetItemQuantity(int value) { selectedItemQuantity = value; }
    /// True when the barn has all that the goods are made of.
    bool CanCraft() const;
    /// Works on a copy: the order may be destroyed meanwhile.
    Task<Outcome> AttemptCrafting() const { return Attempt(*this); }

private:
    static Task<Outcome> Attempt(HVXMiningGoodOrder order);

    HVXMiningGood craftableGood;
    int selectedItemQuantity = 0;
};

}  // namespace harvale
