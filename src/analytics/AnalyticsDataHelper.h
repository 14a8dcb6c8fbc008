#pragma once
/// Facts about the player and the device for analytics events. While a fact is unknown, its function returns "", 0 or
/// "NA", so that the event can be sent all the same.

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
    /// Sets the address that `UserEmail` returns until the profile has been loaded.
    static void SetUserEmailID(const std::string& email);
    static std::string FarmerName();
    /// True when the player's e-mail address belongs to one of the makers' own domains.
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
    /// Worth of everything that the player has, in USDT.
    static double FarmWorth();

    static constexpr const char* OnBoardingCategoryName = "NewPlayerOnBoarding";
    /// Names of a stage's steps, in their order.
    static std::vector<std::string> GetOnBoardingNames(OnBoardingType stage);
    /// Seconds since the previous call; 0 for the first one, and for the first step of the tutorial.
    static double GetTimeDifferenceOfInteration(int step, OnBoardingType stage);
};

}  // namespace harvale
