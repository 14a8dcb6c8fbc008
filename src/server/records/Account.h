#pragma once
/// The player's account: sign-in, profile, settings kept by the server, identity check.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// The player who has signed in.
struct HV_Auth {
    std::string email, uid;
    int id = 0;  ///< stored in the settings as "PlayerId"
    std::string role;
    int level = 0;
    bool otp = false;  ///< two-factor sign-in is on
    std::string state, referral_uid, referral_code;
    std::string jwt_token;  ///< stored in the settings as "token"; the player's requests carry it
    std::string created_at, updated_at;

    HARVALE_RECORD(HV_Auth, email, uid, id, role, level, otp, state, referral_uid, referral_code, jwt_token, created_at,
                   updated_at)
};

struct AppUpdateData {
    std::string status;  ///< "critical", "optional", "ignore" or "invalid"
    std::string platform;
    int version = 0;

    HARVALE_RECORD(AppUpdateData, status, platform, version)
};

/// Personal details.
struct Profile {
    std::string first_name, last_name, dob, address, postcode, city, country, state, metadata;

    HARVALE_RECORD(Profile, first_name, last_name, dob, address, postcode, city, country, state, metadata)
};

struct UserProfile {
    std::string email, uid, role;
    int level = 0;
    bool otp = false;   ///< two-factor sign-in is on
    std::string state;  ///< "active" once the e-mail address is verified
    std::string referral_uid, referral_code, created_at, updated_at;
    std::vector<Profile> profiles;  ///< only the first one is used
    std::string kyc;                ///< a text of `KycStatusConst`
    int xpLvlPre = 0;               ///< the level that the game last reported to the server

    HARVALE_RECORD(UserProfile, email, uid, role, level, otp, state, referral_uid, referral_code, created_at,
                   updated_at, profiles, kyc, xpLvlPre)
};

/// A named number that the server keeps for the player.
struct HV_PlayerSettings {
    int id = 0;
    std::string updatedAt, name;
    std::string value;  ///< a whole number as a text
    int playerId = 0;

    HARVALE_RECORD(HV_PlayerSettings, id, updatedAt, name, value, playerId)
};

struct PlayerSettingsList {
    std::vector<HV_PlayerSettings> settings;

    HARVALE_RECORD(PlayerSettingsList, settings)
};

/// The secret for the player's authenticator app, as text and as a barcode.
struct Auth2FA {
    std::string secret;
    std::string barcode;  ///< PNG as a data URL in Base64

    HARVALE_RECORD(Auth2FA, secret, barcode)
};

/// The page of the identity check.
struct KYC_Data {
    std::string url, status;

    HARVALE_RECORD(KYC_Data, url, status)
};

}  // namespace harvale
