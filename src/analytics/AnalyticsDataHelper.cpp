#include "analytics/AnalyticsDataHelper.h"

#include "core/HV_Timer.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "server/Deployment.h"
#include "server/records/Account.h"
#include "server/records/Wallet.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

ProcessValue<std::string> emailID;
ProcessValue<DateTime> PreviousTimeSinceInteraction;

/// Null until the game data are loaded. The loader's own getter would send a request.
Shared<UserProfile> KnownProfile() {
    return LoadGameData::exists() && AllAssetsData::exists() ? AllAssetsData::instance()->userProfile : nullptr;
}

const char* CurrencyOf(WalletType wallet) {
    constexpr const char* currencies[] = {"trx", "hvx", "usdt"};
    return currencies[int(wallet)];
}

/// Returns the stored setting. While that is empty, stores the profile's value first.
std::string Remembered(const char* key, std::string (*inProfile)(const UserProfile&)) {
    SettingsStore& settings = Services::Settings();
    const Shared<UserProfile> profile = KnownProfile();
    if (settings.GetText(key).empty() && profile) {
        settings.SetText(key, inProfile(*profile));
        settings.Save();
    }
    return settings.GetText(key);
}

}  // namespace

// --- The player ------------------------------------------------------------------------------------------------------

std::string AnalyticsDataHelper::UserID() {
    return Remembered(HVAucthenticatorConst::UID_KEY, [](const UserProfile& profile) { return profile.uid; });
}

std::string AnalyticsDataHelper::FarmerName() {
    return Remembered(StoredSettingsConst::FARMER_NAME, [](const UserProfile& profile) {
        if (profile.profiles.empty()) return std::string();
        return profile.profiles[0].first_name + " " + profile.profiles[0].last_name;
    });
}

std::string AnalyticsDataHelper::UserEmail() {
    const Shared<UserProfile> profile = KnownProfile();
    return profile ? profile->email : *emailID;
}

void AnalyticsDataHelper::SetUserEmailID(const std::string& email) {
    emailID = email;
}

bool AnalyticsDataHelper::IsTester() {
    const std::string email = ToLower(UserEmail());
    const std::string domains = ToLower(Deployment::Current().testerDomains);
    for (const std::string_view domain : Split(domains, ',')) {
        if (!Trim(domain).empty() && email.find(Trim(domain)) != std::string::npos) return true;
    }
    return false;
}

DateTime AnalyticsDataHelper::InstallDate() {
    const Shared<UserProfile> profile = KnownProfile();
    return profile ? DateTime::Parse(profile->created_at) : DateTime();
}

int AnalyticsDataHelper::DaysSinceInstall() {
    const Shared<UserProfile> profile = KnownProfile();
    return profile && HV_Timer::exists() ? HV_Timer::instance()->GetCurrentTimeDiffInDays(profile->created_at) : 0;
}

const std::string& AnalyticsDataHelper::DeviceName() {
    return Services::Platform().device.model;
}

const std::string& AnalyticsDataHelper::DeviceID() {
    return Services::Platform().device.id;
}

// --- What the player has ---------------------------------------------------------------------------------------------

double AnalyticsDataHelper::GetWalletBalance(WalletType wallet) {
    return AllAssetsData::exists() ? AllAssetsData::instance()->GetAvailableBal(CurrencyOf(wallet)) : 0;
}

double AnalyticsDataHelper::GetWalletLocked(WalletType wallet) {
    return AllAssetsData::exists() ? AllAssetsData::instance()->GetLockedBal(CurrencyOf(wallet)) : 0;
}

std::string AnalyticsDataHelper::GetWalletAddress(WalletType wallet) {
    if (!LoadGameData::exists()) return "NA";
    for (const WalletAddress& saved : *LoadGameData::instance()->walletAddress) {
        if (saved.currency == CurrencyOf(wallet)) return saved.address.empty() ? "NA" : saved.address;
    }
    return "NA";
}

double AnalyticsDataHelper::GetAssetBalance(AssetCategoryType category) {
    return AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetTypeBalance(category) : 0;
}

double AnalyticsDataHelper::FarmWorth() {
    return MyFundsData::exists() ? MyFundsData::instance()->GetPortfolio() : 0;
}

// --- The tutorial ----------------------------------------------------------------------------------------------------

std::vector<std::string> AnalyticsDataHelper::GetOnBoardingNames(OnBoardingType stage) {
    constexpr const char* file = "assets/configs/OnBoardingAnalytics.json";
    static const JsonValue steps = JsonValue::Parse(ReadFile(file).value_or("")).value_or(JsonValue());
    std::vector<std::string> names;
    for (const EnumName& known : NamesOf(stage)) {
        if (known.value != int(stage)) continue;
        for (const JsonValue& name : steps[known.name].Items()) names.push_back(name.AsText());
    }
    return names;
}

double AnalyticsDataHelper::GetTimeDifferenceOfInteration(int step, OnBoardingType stage) {
    const DateTime now = HV_Timer::exists() ? HV_Timer::instance()->GetCurrentTime() : DateTime();
    const DateTime last = std::exchange(*PreviousTimeSinceInteraction, now);
    const bool isFirst = last.IsEarliest() || (step == 0 && stage == OnBoardingType::TASK_0);
    return isFirst ? 0 : (now - last).Seconds();
}

}  // namespace harvale
