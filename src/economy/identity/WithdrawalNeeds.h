#pragma once
/// What a player needs before he can withdraw money. The wallet, the profile and `IdentityReminder` use these rules.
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
    bool isIdentityAsked = false;  ///< the identity check applies to the player, even if he has passed it
    bool isVerified = false;

    bool AreMet() const { return hasTwoFactor && (isVerified || !isIdentityAsked); }
};

/// Players whose country is unknown ("") or isn't served don't need the identity check.
WithdrawalNeeds NeedsBeforeWithdrawal(const UserProfile& profile, bool isIdentityCheckOn, std::string_view country,
                                      const std::vector<Country>& countries);
/// Finds the needs of the player who is signed in.
WithdrawalNeeds NeedsBeforeWithdrawal();

}  // namespace harvale
