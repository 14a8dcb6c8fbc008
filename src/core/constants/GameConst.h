#pragma once
/// Words and numbers that several features share.

namespace harvale {

struct GameConst {
    static constexpr const char* DEFAULT_CURRENCY = "usdt";
    static constexpr int STANDARD_ASSET_IMG_MAX_SIZE = 300;  ///< pixels
};

/// How far the player's identity is verified, in the server's words.
struct KycStatusConst {
    static constexpr const char* NOT_STARTED = "not_started";
    static constexpr const char* AWAITING_APPLICANT = "awaiting_applicant";
    static constexpr const char* REVIEW = "review";
    static constexpr const char* APPROVED = "approved";
    static constexpr const char* DECLINED = "declined";
};

/// Kinds of mining jobs in links that players share.
struct DeepLinkConsts {
    static constexpr const char* PRIVATE_JOB = "private";
    static constexpr const char* PUBLIC_JOB = "public";
};

/// Indices of the children of the floating heads-up display.
struct FloatingPanelIndex {
    static constexpr int LOBBY_HOMESCREEN_ICON = 0;
    static constexpr int JOBS_NOTIFICATION_ICON = 1;
    static constexpr int PORTFOLIO = 2;
    static constexpr int NOTIFICATION_BELL = 3;
    static constexpr int HV_MENU = 4;
    static constexpr int MENU_PANEL = 5;
    static constexpr int REFERRAL_POPUP = 6;
};

/// Sounds of the spin wheel.
struct SoundNamesConst {
    static constexpr const char* SPIN_WHEEL = "SpinWheel";
    static constexpr const char* SPIN_REWARD = "SpinReward";
};

struct PetConst {
    static constexpr const char* CAT_SOUND = "CatSound";
    static constexpr const char* DOG_SOUND = "DogSound";
    static constexpr const char* Rabbit_SOUND = "RabbitSound";
};

#ifndef HARVALE_BUILD_NUMBER
#define HARVALE_BUILD_NUMBER "1"
#endif

/// Build number, shown after the version on test servers. Each build can set it by defining HARVALE_BUILD_NUMBER.
struct VersionBuildNumber {
    static constexpr const char* BuildNumber = HARVALE_BUILD_NUMBER;
};

}  // namespace harvale
