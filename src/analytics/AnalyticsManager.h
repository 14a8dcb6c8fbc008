#pragma once
/// Reports how the game is used, one operation an event:
///
///     AnalyticsManager::TaskCenterOpen(int(tasks.size()));
///
/// Most operations add further parameters, such as the player's e-mail address, the device, the account's age or
/// balances. Short events, such as a visit or a share, go to `MobileAnalyticsService` instead.

#include <string>

#include "analytics/AnalyticsDataHelper.h"
#include "analytics/TransactionItem.h"
#include "engine/json/JsonValue.h"

namespace harvale {

class AnalyticsManager {
public:
    // The session
    static void LoginEvent();
    static void RegistrationEvent(const std::string& email, const std::string& userId, const std::string& referrer);
    /// Call when the farm scene has started. Reports the login after a new sign-in, but not after a restored session,
    /// and resets `IS_NEW_PLAYER`.
    static void GameStarted();

    // The tutorial
    /// A step that has no name is not reported.
    static void MarkFtueStepComplete(int step, OnBoardingType stage);
    static void TriggerTaskFTUEAnalytics(int task, int step);
    static void TriggerOnboardLevelComplete(int startLevel, int endLevel, int seconds);

    // The farm
    static void WeedClearEvent(int positionId, int activeCount);
    /// Sent to the install-attribution service only.
    static void FeedingEvent(const std::string& shedName);

    // Games and panels
    /// `gameType` is "job" or "tournament".
    static void FishingGameVisitEvent(const std::string& gameType, double secondsSpent, int gamesPlayed,
                                      int gamesCompleted);
    static void SpinWheelEvent(int spinBtnClicks, int spinWheelCount, int shareBtnClicks);
    static void TaskQuickOpen(int taskCount);
    static void TaskQuickAction(const std::string& taskActionName);
    static void TaskCenterOpen(int taskCount);
    static void TaskCenterAction(const std::string& taskActionName);
    static void UIInteractionEvent(const std::string& uiName, const std::string& uiAction,
                                   const std::string& uiLocation, const std::string& uiType);
    static void StarterPackUIInteractionEvent(const std::string& uiName, const std::string& uiAction,
                                              const std::string& uiLocation) {
        UIInteractionEvent(uiName, uiAction, uiLocation, "Starter_pack_popup");
    }

    static void LogEvent(const std::string& name, const JsonValue::Object& parameters = {});
    static void LogEconomyTransaction(const EconomyTransaction& transaction);
    /// Does nothing at present: goods that the player spends and receives are not recorded.
    static void LogTransactionEvent(const EconomyTransaction&) {}
};

}  // namespace harvale
