#pragma once
/// Reminds a player who has much money of the identity check that he needs before he can withdraw it: once a device,
/// some time after he has come to the farm.

#include "engine/scene/Component.h"

namespace harvale {

class IdentityReminder : public Component {
    HARVALE_COMPONENT(IdentityReminder)
public:
    /// Total balances. One that is exactly at its limit is not yet much.
    static bool IsMuch(double hvx, double trx, double usdt);

protected:
    void OnStart() override;

private:
    static void KycDisclaimerBalanceCheck();
};

}  // namespace harvale
