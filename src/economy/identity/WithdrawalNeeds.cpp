#include "economy/identity/WithdrawalNeeds.h"

#include <algorithm>

#include "core/constants/GameConst.h"
#include "economy/identity/IpData.h"
#include "engine/text/Text.h"
#include "server/records/LaunchData.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

std::string WithoutCaseAndBlanks(std::string_view name) {
    return ReplaceAll(ToLower(name), " ", "");
}

bool IsServed(std::string_view country, const std::vector<Country>& countries) {
    const std::string name = WithoutCaseAndBlanks(country);
    return std::ranges::none_of(
        countries, [&](const Country& c) { return !c.serviceable && WithoutCaseAndBlanks(c.country) == name; });
}

}  // namespace

WithdrawalNeeds NeedsBeforeWithdrawal(const UserProfile& profile, bool isIdentityCheckOn, std::string_view country,
                                      const std::vector<Country>& countries) {
    return {.hasTwoFactor = profile.otp,
            .isIdentityAsked = isIdentityCheckOn && !country.empty() && IsServed(country, countries),
            .isVerified = profile.kyc == KycStatusConst::APPROVED};
}

WithdrawalNeeds NeedsBeforeWithdrawal() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    const Shared<UserProfile> profile = loader->GetUserProfile();
    const Shared<LaunchData> launchData = loader->GetLaunchData();
    const std::string country = IpData::exists() ? IpData::instance()->GetCountry() : "";
    return NeedsBeforeWithdrawal(profile ? *profile : UserProfile(), launchData && launchData->settings.kyc_enabled,
                                 country, *loader->GetCountryList());
}

}  // namespace harvale
