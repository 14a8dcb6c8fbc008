#include "session/OnboardingLevel.h"

#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "server/HV_Requests.h"
#include "server/records/Account.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {

int OnboardingLevel::OnDevice() {
    return Services::Settings().GetInteger(StoredSettingsConst::PLAYER_ONBOARDING_LEVEL);
}

void OnboardingLevel::SetOnDevice(int level) {
    Services::Settings().SetInteger(StoredSettingsConst::PLAYER_ONBOARDING_LEVEL, level);
}

int OnboardingLevel::OnServer() {
    const SharedList<HV_PlayerSettings> settings = LoadGameData::instance()->GetPlayerSettings();
    const HV_PlayerSettings* setting = FindBy(*settings, &HV_PlayerSettings::name, LoadGameData::ONBOARDING_LEVEL);
    return setting ? ParseInteger(setting->value).value_or(0) : complete;
}

Task<bool> OnboardingLevel::ReportToServer(int level) {
    const auto reply = co_await HV_Requests::instance()->UpdatePlayerSettings(LoadGameData::ONBOARDING_LEVEL, level);
    if (!reply.success) co_return false;
    if (LoadGameData::exists()) LoadGameData::instance()->UpdateOnboardingValueInPlayerSettings(std::to_string(level));
    co_return true;
}

}  // namespace harvale
