/*
 * Lists the account requests as a table, one row for each call. A row joins the call with the verb
 * and path that it must send, the sender whose headers go along, the body, the answer that the
 * server gives, the message in it and the record that the caller should end up with, written as
 * JSON. The rows are plain data without checks of their own. ExpectRequest compares the request,
 * sender and body of such a row with what the server received, so a change to a call's path, field
 * order or headers has to be made here too.
 */
#include "EndpointRow.h"
#include "LaunchSample.h"
#include "server/records/Account.h"
#include "server/records/Experience.h"
#include "server/records/LaunchData.h"
#include "server/records/Referral.h"

namespace harvale {

// clang-format off
std::vector<EndpointRow> AccountRows() {
    using enum Sender;
    return {
        {ASK(GetLaunchData()), "GET api/v1/game/launch", None, "", Data(launchData),
         "Get game launch data success!", R"({"timeConfig":{"todayName":"sunday"},"feedConfigNew":[{"assetId":"cow"}],"storages":[]})"},
        {ASK(LoginHarvale("a+b@c.de", "p&w")), "POST api/v2/game/auth/signin", Device, "email=a%2Bb%40c.de&password=p%26w", Data(R"({"user":{"id":7,"uid":"HV7","email":"a@b.c","otp":true,"jwt_token":"t","data":{"platform":"x"}}})"),
         "", R"({"id":7,"uid":"HV7","otp":true,"jwt_token":"t"})"},
        {ASK(LoginVerify("a@b.c", "pw", "", "012345", false)), "POST api/v2/game/auth/signin/verify_otp", Device, "email=a%40b.c&loginOtp=12345&password=pw&otp=0", Data(R"({"user":{"id":7,"uid":"HV7","email":"a@b.c","otp":true,"jwt_token":"t","data":{"platform":"x"}}})"),
         "", R"({"id":7,"uid":"HV7","otp":true,"jwt_token":"t"})"},
        {ASK(SignupHarvale("Ann", "", "India", "a@b.c", "pw", "")), "POST api/v2/game/auth/signup", Device, "firstName=Ann&country=India&email=a%40b.c&password=pw", Data(),
         "", ""},
        {ASK(SendMailOtp("a@b.c", "false")), "POST api/v2/game/auth/signin/otp", Device, "email=a%40b.c&resend=true", Data(),
         "", ""},
        {ASK(SignupOtp("Ann", "Lee", "India", "a@b.c", "pw", "R1", "0123")), "POST api/v2/game/auth/signup/verify_otp", Device, "firstName=Ann&lastName=Lee&country=India&email=a%40b.c&password=pw&otp=0123&refCode=R1", Data(R"({"user":{"id":7,"uid":"HV7","email":"a@b.c","otp":true,"jwt_token":"t","data":{"platform":"x"}}})"),
         "", R"({"id":7,"uid":"HV7","otp":true,"jwt_token":"t"})"},
        {ASK(ForgotPassword("a@b.c", "123456")), "POST api/v1/game/auth/forgot_password", None, "email=a%40b.c&otp=123456", Data(),
         "Requesting for forgot password is success. Please check your email.", ""},
        {ASK(GetAppUpdateData("android", 127)), "POST api/v1/game/version", None, "platform=android&version=127", Data(R"({"status":"optional","platform":"android","version":130})"),
         "Get game version data success!", R"({"status":"optional","platform":"android","version":130})"},
        {ASK(GetUserProfile()), "GET api/v1/game/player/profile", Player, "", Data(R"({"profile":{"uid":"HV7","profiles":[{"first_name":"Ann"}],"kyc":"approved","xpLvlPre":3}})"),
         "Get user profile data success!", R"({"uid":"HV7","profiles":[{"first_name":"Ann"}],"kyc":"approved","xpLvlPre":3})"},
        {ASK(UpdateProfile("Ann", "Lee")), "PUT api/v1/game/player/profile", Player, "first_name=Ann&last_name=Lee", Data(R"({"profile":{"first_name":"Ann","last_name":"Lee"}})"),
         "Updated profile successfully", R"({"first_name":"Ann","last_name":"Lee"})"},
        {ASK(VerifyPassword("a@b.c", "pw")), "POST api/v1/game/auth/delete_acc", Device, "email=a%40b.c&password=pw", Data(),
         "", ""},
        {ASK(ResquestAccountRemovalOtp("a@b.c", "")), "POST api/v1/game/auth/deleteacc/otp", Device, "email=a%40b.c&resend=true", Data(),
         "", ""},
        {ASK(RequestAccountRemoval("a@b.c", "pw", "0123", "0")), "POST api/v1/game/auth/deleteacc/verify_otp", Device, "email=a%40b.c&password=pw&deleteAccOtp=123&otp=0", Data(),
         "", ""},
        {ASK(GetPlayerSettings()), "GET api/v1/game/player/settings", Player, "", Data(R"({"settings":[{"id":1,"name":"onboarding_level","value":"5"}]})"),
         "Get player settings data success!", R"({"settings":[{"id":1,"name":"onboarding_level","value":"5"}]})"},
        {ASK(UpdatePlayerSettings("onboarding_level", 5)), "POST api/v1/game/player/settings", Player, "name=onboarding_level&value=5", Data(R"({"settings":{"id":1,"name":"onboarding_level","value":"5"}})"),
         "Update player settings data success!", R"({"id":1,"name":"onboarding_level","value":"5"})"},
        {ASK(Logout()), "POST api/v1/game/auth/logout", Player, "", Data(),
         "", ""},
        {ASK(EmailVerification()), "POST api/v1/game/auth/send_verify_email", Player, "", Data(),
         "", ""},
        {ASK(Auth2FAData()), "GET api/v1/game/auth/otp_qr_code", Player, "", Data(R"({"secret":"S","barcode":"data:image/png;base64,AA=="})"),
         "Get 2FA data success!", R"({"secret":"S","barcode":"data:image/png;base64,AA=="})"},
        {ASK(AuthEnableOtp2FA("012345", "S")), "POST api/v1/game/auth/otp_enable", Player, "otp=012345&secret=S", Data(),
         "", ""},
        {ASK(AuthDisableOtp2FA("012345")), "POST api/v1/game/auth/otp_disable", Player, "otp=012345", Data(),
         "", ""},
        {ASK(GetKYCUrl()), "GET api/v1/game/kyc", Player, "", Data(R"({"url":"https://kyc","status":"review"})"),
         "Get KYC data success!", R"({"url":"https://kyc","status":"review"})"},
        {ASK(DeviceLog("ios")), "POST api/v1/game/devicelog", PlayerAndDevice, "os=Test%20OS%201&device=Test%20device", Data(),
         "", ""},
        {ASK(UpdateOsDevice("sub-1", JsonValue::Object{{"external_user_id", "HV7"}})), "POST api/v1/game/update_os_device", Player, R"({"playerId":"sub-1","data":{"external_user_id":"HV7"}})", Data(),
         "", ""},
        {ASK(GetFeatureStatus()), "GET api/v1/game/feature_status", Player, "", Data(R"({"feature":[{"id":1,"featureId":"fishing_game","android":true,"webgl":false}]})"),
         "Get feature status success!", R"({"feature":[{"id":1,"featureId":"fishing_game","android":true,"webgl":false}]})"},
        {ASK(GetReferralLadderData()), "GET api/v1/game/referral", Player, "", Data(R"({"currentStage":2,"ladder":[{"stage":1,"referrer_assets":"{\"fcl\":5}"}],"history":[{"id":1,"name":"Bo"}],"rewardEarned":{"xp":5}})"),
         "Get referral reward links success!", R"({"currentStage":2,"ladder":[{"stage":1,"referrer_assets":"{\"fcl\":5}"}],"history":[{"id":1,"name":"Bo"}],"rewardEarned":{"xp":5}})"},
        {ASK(SendReferralNotification(5)), "GET api/v1/game/referral/5/notify", Player, "", Data(),
         "", ""},
        {ASK(GetGameActivityCount("land")), "GET api/v1/game/game_count?data=land", Player, "", Data(R"({"totalCount":12})"),
         "Get total land data success!", "12"},
        {ASK(SendCurrentXpLevel(4)), "POST api/v1/game/xp_user_lvl", Player, "level=4", Data(R"({"x":1})"),
         "User xp level updated successfull....!", ""},
        {ASK(GetProfileXPStats()), "GET api/v1/game/xp/xp_stats", Player, "", Data(R"([{"league":"Gold","level":4,"cpoints":1.5,"status":"current"}])"),
         "Get Profile XP Stats Value Success!", R"([{"league":"Gold","level":4,"cpoints":1.5,"status":"current"}])"},
        {ASK(GetXPLeaderboards()), "GET api/v1/game/xp/xp_lb", Player, "", Data(R"([{"name":"Ann","xp_points":9.5}])"),
         "Get Profile XP Leaderboard Value Success!", R"([{"name":"Ann","xp_points":9.5,"code":""}])"},
        {ASK(GetXPConfig()), "GET api/v1/game/xp/xp_config", Player, "", Data(R"([{"action":"plant","quantity":2,"xp_points":1.5}])"),
         "Get Profile XP Config Value Success!", R"([{"action":"plant","quantity":2,"xp_points":1.5}])"},
    };
}
// clang-format on

}  // namespace harvale
