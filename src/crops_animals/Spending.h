#pragma once
/// What the player can still spend, and what he has just begun to spend.

#include <memory>
#include <string>

#include "engine/text/Decimal.h"

namespace harvale {

/// True when the player can spend that much beside what the farmer's chores have reserved.
bool CanSpend(std::string_view assetId, Decimal amount);
/// The balance minus what the farmer's chores have reserved. Inexact: use it only for display and for whole numbers.
double SpendableAmount(std::string_view assetId);

/// Takes an amount out of the balance at once and counts it as locked, until the server has decided:
///
///     const HeldAmount seeds("cos", 20);
///     const Response reply = co_await ...;
///     if (!reply.success) seeds.GiveBack();
class HeldAmount {
public:
    HeldAmount(const std::string& assetId, double amount);
    /// Gives the amount back when the server has taken nothing, unless it has sent a new balance meanwhile.
    void GiveBack() const;

private:
    std::string assetId;
    double amount;
    double locked;                    // 0 on the practice farm, where no server would unlock it
    std::shared_ptr<bool> isCurrent;  // false once a new balance has come
};

}  // namespace harvale
