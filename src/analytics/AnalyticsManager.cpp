#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticEvents.h"
#include "analytics/AttributionManager.h"
#include "analytics/EngineAnalyticsManager.h"
#include "analytics/EventNames.h"
#include "analytics/EventParameterMapping.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {
namespace {

using Helper = AnalyticsDataHelper;
using Parameters = JsonValue::Object;

/// Starts the analytics service unless it has started. False when the player is unknown.
bool StartForPlayer() {
    if (Helper::UserID().empty()) return false;
    EngineAnalyticsManager::InitEngineService();
    return true;
}

void Remember(const char* setting, int value) {
    Services::Settings().SetInteger(setting, value);
    Services::Settings().Save();
}

// --- Parameters that several events carry ----------------------------------------------------------------------------

Parameters Join(std::initializer_list<Parameters> groups) {
    Parameters all;
    for (const Parameters& group : groups) all.insert(all.end(), group.begin(), group.end());
    return all;
}

Parameters Email() {
    return {{ParamNames::Email, Helper::UserEmail()}};
}
Parameters DeviceName() {
    return {{ParamNames::DeviceName, Helper::DeviceName()}};
}
Parameters DeviceID() {
    return {{ParamNames::DeviceID, Helper::DeviceID()}};
}
Parameters InstallDate() {
    return {{ParamNames::InstallDate, Helper::InstallDate().Text(date_form::iso8601)}};
}
Parameters DaySinceInstall() {
    return {{ParamNames::DaySinceInstall, Helper::DaysSinceInstall()}};
}

Parameters Balances() {
    using enum AssetCategoryType;
    constexpr std::pair<AssetCategoryType, const char*> categories[] = {
        {ANIMALS, ParamNames::AnimalBalance},         {BUILDINGS, ParamNames::BuildingBalance},
        {CROP_LANDS, ParamNames::CroplandsBalance},   {TREES, ParamNames::TreesBalance},
        {PRO_ANIMALS, ParamNames::ProAnimalsBalance}, {FOOD, ParamNames::FoodBalance},
        {EXTRACTS, ParamNames::ExtractBalance},       {PRO_EXTRACT, ParamNames::ProExtractBalance},
        {UTILITIES, ParamNames::UtilitiesBalance},    {SEEDS, ParamNames::SeedsBalance},
        {SUPERHERO, ParamNames::SuperHeroesBalance},  {FRUIT_FEED, ParamNames::FruitFeedBalance},
        {CROP_FEED, ParamNames::CropFeedBalance},     {ENERGY, ParamNames::ProMixBalance},
        {SUPER_FEED, ParamNames::SuperFeedBalance},
    };
    Parameters balances;
    for (const auto& [category, name] : categories) balances.emplace_back(name, Helper::GetAssetBalance(category));
    return balances;
}

}  // namespace

// --- The session -----------------------------------------------------------------------------------------------------

void AnalyticsManager::LoginEvent() {
    if (!StartForPlayer()) return;
    LogEvent(EventNames::Login, Join({Email(), DeviceName(), InstallDate(), DaySinceInstall(), DeviceID()}));
    Remember(StoredSettingsConst::ALREADY_LOGIN, 1);
}

void AnalyticsManager::RegistrationEvent(const std::string& email, const std::string& userId,
                                         const std::string& referrer) {
    if (userId.empty()) return;
    EngineAnalyticsManager::InitEngineService();
    Remember(StoredSettingsConst::IS_NEW_PLAYER, 1);
    Helper::SetUserEmailID(email);
    const Parameters parameters =
        Join({{{ParamNames::Email, email}, {ParamNames::ReferrerID, referrer}}, DeviceName(), DeviceID()});
    LogEvent(EventNames::Register, parameters);
    AttributionManager::Signup(parameters);
}

void AnalyticsManager::GameStarted() {
    const SettingsStore& settings = Services::Settings();
    if (settings.GetInteger(StoredSettingsConst::ALREADY_LOGIN) == 0) LoginEvent();
    if (!StartForPlayer()) return;
    if (settings.GetInteger(StoredSettingsConst::IS_NEW_PLAYER) == 1) Remember(StoredSettingsConst::IS_NEW_PLAYER, 0);
}

// --- The tutorial ----------------------------------------------------------------------------------------------------

void AnalyticsManager::MarkFtueStepComplete(int step, OnBoardingType stage) {
    const std::vector<std::string> names = Helper::GetOnBoardingNames(stage);
    if (step < 0 || step >= int(names.size()) || names[step].empty() || !StartForPlayer()) return;
    LogEvent(EventNames::Ftue,
             Join({{{ParamNames::FtueStep, names[step]}, {ParamNames::FtueName, Helper::OnBoardingCategoryName}},
                   InstallDate(),
                   {{ParamNames::MSinceLastEvent, Helper::GetTimeDifferenceOfInteration(step, stage)}},
                   DaySinceInstall(),
                   Balances()}));
}

void AnalyticsManager::TriggerTaskFTUEAnalytics(int task, int step) {
    const bool hasStage = task >= int(OnBoardingType::TASK_1) && task <= int(OnBoardingType::TASK_4);
    MarkFtueStepComplete(step, hasStage ? OnBoardingType(task) : OnBoardingType::TASK_0);
}

void AnalyticsManager::TriggerOnboardLevelComplete(int startLevel, int endLevel, int seconds) {
    LogEvent(EventNames::Onboard, Join({Email(),
                                        InstallDate(),
                                        DaySinceInstall(),
                                        {{ParamNames::OnboardStartLevel, startLevel},
                                         {ParamNames::OnboardEndLevel, endLevel},
                                         {ParamNames::OnboardLevelTime, seconds}}}));
}

// --- The farm --------------------------------------------------------------------------------------------------------

void AnalyticsManager::WeedClearEvent(int positionId, int activeCount) {
    if (!StartForPlayer()) return;
    LogEvent(EventNames::WeedRemoved,
             Join({Email(),
                   DeviceName(),
                   DeviceID(),
                   InstallDate(),
                   DaySinceInstall(),
                   {{ParamNames::WeedPositionID, positionId}, {ParamNames::WeedActiveCount, activeCount}}}));
}

void AnalyticsManager::FeedingEvent(const std::string& shedName) {
    AttributionManager::FeedingAnimals({{ParamNames::SHED, shedName}});
}

// --- Games and panels ------------------------------------------------------------------------------------------------

void AnalyticsManager::FishingGameVisitEvent(const std::string& gameType, double secondsSpent, int gamesPlayed,
                                             int gamesCompleted) {
    LogEvent(EventNames::FishingGameVisit, Join({Email(),
                                                 {{ParamNames::FishingGameType, gameType},
                                                  {ParamNames::TimeSpent, secondsSpent},
                                                  {ParamNames::TotalFishingGamesPlayed, gamesPlayed},
                                                  {ParamNames::TotalFishingGamesCompleted, gamesCompleted}}}));
}

void AnalyticsManager::SpinWheelEvent(int spinBtnClicks, int spinWheelCount, int shareBtnClicks) {
    LogEvent(EventNames::SpinWheel, Join({Email(),
                                          {{ParamNames::SpinBtnClicks, spinBtnClicks},
                                           {ParamNames::SpinWheelCount, spinWheelCount},
                                           {ParamNames::SpinShareBtnClicks, shareBtnClicks}}}));
    Services::Platform().analytics->Flush();
}

void AnalyticsManager::TaskQuickOpen(int taskCount) {
    LogEvent(EventNames::TaskQuickOpen, Join({Email(), {{ParamNames::TaskCount, taskCount}}}));
}
void AnalyticsManager::TaskQuickAction(const std::string& taskActionName) {
    LogEvent(EventNames::TaskQuickAction, Join({Email(), {{ParamNames::TaskActionName, taskActionName}}}));
}
void AnalyticsManager::TaskCenterOpen(int taskCount) {
    LogEvent(EventNames::TaskCenterOpen, Join({Email(), {{ParamNames::TaskCount, taskCount}}}));
}
void AnalyticsManager::TaskCenterAction(const std::string& taskActionName) {
    LogEvent(EventNames::TaskCenterAction, Join({Email(), {{ParamNames::TaskActionName, taskActionName}}}));
}

void AnalyticsManager::UIInteractionEvent(const std::string& uiName, const std::string& uiAction,
                                          const std::string& uiLocation, const std::string& uiType) {
    if (!StartForPlayer()) return;
    LogEvent(
        EventNames::UIInteraction,
        Join({{{ParamNames::UIName, uiName},
               {ParamNames::UIAction, uiAction},
               {ParamNames::UILocation, uiLocation},
               {ParamNames::UIType, uiType},
               {ParamNames::UsdtBalance, Helper::GetWalletBalance(WalletType::USDT)},
               {ParamNames::Usdtlocked, Helper::GetWalletLocked(WalletType::USDT)}},
              EventParameterMapping::GetParameterDict({CommonParameters::FarmerName, CommonParameters::IsTester})}));
}

// --- Raising the events ----------------------------------------------------------------------------------------------

void AnalyticsManager::LogEvent(const std::string& name, const JsonValue::Object& parameters) {
    AnalyticEvents::OnLogEvent->Raise(name, parameters);
}

void AnalyticsManager::LogEconomyTransaction(const EconomyTransaction& transaction) {
    AnalyticEvents::OnLogTransactionEvent->Raise(transaction);
}

}  // namespace harvale
