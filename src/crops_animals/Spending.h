#pragma once
/// What the player can still spend, and what he has just begun to spend.

#include <memory>
#include <string>

#include "engine/text/Decimal.h"

namespace harvale {

/// The farmer's chores leave that much of an asset.
bool CanSpend(std::string_view assetId, Decimal amount);
/// What is available of an asset, less what they will use up. For the eye, and for whole numbers.
double SpendableAmount(std::string_view assetId);

/// Counts as locked from now on, until the server has decided:
///
///     const HeldAmount seeds("cos", 20);
///     const Response reply = co_await ...;
///     if (!reply.success) seeds.GiveBack();
class HeldAmount {
public:
    HeldAmount(const std::string& assetId, double amount);
    /// The server has taken nothing. A balance that it has sent meanwhile is right already.
    void GiveBack() const;

private:
    std::string assetId;
    double amount;
    double locked;                    // nothing on the practice farm, where no server settles it
    std::shared_ptr<bool> isCurrent;  // no fresh balance has come
};

}  // namespace harvale
