#pragma once
/// What analytics tells of the player and the device. Where something is not known yet, these give "", 0 or "NA": a gap
/// never holds back an event.

#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "engine/text/DateTime.h"
#include "session/AssetCategories.h"

namespace harvale {

/// The stages of the tutorial.
enum class OnBoardingType {
    TASK_0,
    TASK_1,
    TASK_2,
    TASK_3,
    TASK_4,
    MILL,
    HVX_CONVERSION,
    EXCHANGE,
    COMPLETION_REWARDS_SCREEN,
};
HARVALE_ENUM(OnBoardingType, TASK_0, TASK_1, TASK_2, TASK_3, TASK_4, MILL, HVX_CONVERSION, EXCHANGE,
             COMPLETION_REWARDS_SCREEN)

enum class WalletType { TRX, HVX, USDT };

struct AnalyticsDataHelper {
    static std::string UserID();
    static std::string UserEmail();
    /// For the time until the profile is there.
    static void SetUserEmailID(const std::string& email);
    static std::string FarmerName();
    /// The e-mail belongs to one of the makers' own domains.
    static bool IsTester();

    /// When the account was made.
    static DateTime InstallDate();
    static int DaysSinceInstall();
    static const std::string& DeviceName();
    static const std::string& DeviceID();

    static double GetWalletBalance(WalletType wallet);
    static double GetWalletLocked(WalletType wallet);
    static std::string GetWalletAddress(WalletType wallet);
    static double GetAssetBalance(AssetCategoryType category);
    /// What everything that the player has is worth, in USDT.
    static double FarmWorth();

    static constexpr const char* OnBoardingCategoryName = "NewPlayerOnBoarding";
    /// Names of a stage's steps, in their order.
    static std::vector<std::string> GetOnBoardingNames(OnBoardingType stage);
    /// Seconds since the last step that was reported; 0 for the first one of the tutorial and of a visit. This one
    /// counts as reported.
    static double GetTimeDifferenceOfInteration(int step, OnBoardingType stage);
};

}  // namespace harvale
