#pragma once
/// What a player needs before he can withdraw money. The wallet, the profile and the reminders all go by it.
///
///     const WithdrawalNeeds needs = NeedsBeforeWithdrawal();
///     identityRow->SetActive(needs.isIdentityAsked);
///     if (needs.AreMet()) ShowAddresses();

#include <string_view>
#include <vector>

#include "server/records/Account.h"
#include "server/records/WorldData.h"

namespace harvale {

struct WithdrawalNeeds {
    bool hasTwoFactor = false;
    bool isIdentityAsked = false;  ///< the check applies to this player, whether or not he has passed it
    bool isVerified = false;

    bool AreMet() const { return hasTwoFactor && (isVerified || !isIdentityAsked); }
};

/// A country that is not served is exempt from the identity check, and so is everybody whose country is unknown ("").
WithdrawalNeeds NeedsBeforeWithdrawal(const UserProfile& profile, bool isIdentityCheckOn, std::string_view country,
                                      const std::vector<Country>& countries);
/// Those of the player who is signed in.
WithdrawalNeeds NeedsBeforeWithdrawal();

}  // namespace harvale
