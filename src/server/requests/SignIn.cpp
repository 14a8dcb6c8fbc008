/*
 * Handles the calls a player makes before he has a session: login in two steps, sign-up in two
 * steps, password reset and the version check. Input that can be judged on the device is refused
 * there, and the refusal comes back as an ordinary reply. The server gets the account data again
 * in the second step of login and sign-up, because nothing is stored here in between. The caller
 * must therefore hold on to it until the code has been entered.
 */
#include "server/records/Account.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

/// Fields of both sign-up steps. An empty last name is not sent.
RequestFields SignupForm(const std::string& firstName, const std::string& lastName, const std::string& countryName,
                         const std::string& mailId, const std::string& password) {
    // Without a last name the form has four fields, with one it has five. Both sign-up steps build
    // it here, so that they send the same account data.
    RequestFields form{{"firstName", firstName}};
    if (!lastName.empty()) form.push_back({"lastName", lastName});
    form.insert(form.end(), {{"country", countryName}, {"email", mailId}, {"password", password}});
    return form;
}

}  // namespace

Reply<HV_Auth> HV_Requests::LoginHarvale(const std::string& mailId, const std::string& password) {
    if (mailId.empty() || password.empty()) {
        // This method is not a coroutine, so Answer wraps the finished reply into the task that
        // the caller awaits. No request is made.
        return Answer(ResponseOf<HV_Auth>{Response::Failure("Fill all the fields!")});
    }
    // WithoutSession overwrites auth and endsSession after the row has set its rules, so setting
    // either of them inside the braces would have no effect.
    return Ask<HV_Auth>(Post(HV_Api::LoginUrl, {{"email", mailId}, {"password", password}}),
                        WithoutSession({.payload = "data.user",
                                        .needsData = true,
                                        .signInFailure = "Failed to login! Please check your network connection."}));
}

Reply<HV_Auth> HV_Requests::LoginVerify(const std::string& mailId, const std::string& password,
                                        const std::string& twoFACode, const std::string& mailOtp, bool twoFAEnabled) {
    const auto refuse = [](const char* text) { return Answer(ResponseOf<HV_Auth>{Response::Failure(text)}); };
    // With two-factor login on, both codes are required. With it off, only the mailed code is,
    // which the next check enforces with a text of its own.
    if (twoFAEnabled && (twoFACode.empty() || mailOtp.empty())) return refuse("Fill all the fields!");
    if (mailOtp.empty()) return refuse("Mail OTP cannot be empty");
    // A missing two-factor code is sent as 0; the checks above let that through only if two-factor
    // login is off. A code that was typed in anyway is still parsed, so a bad one is refused even
    // then.
    const std::optional<int> loginOtp = ParseInteger(mailOtp), otp = ParseInteger(twoFACode.empty() ? "0" : twoFACode);
    // Both results must hold a number before they are dereferenced in the request below.
    if (!loginOtp || !otp) return refuse("Enter a valid code");
    return Ask<HV_Auth>(Post(HV_Api::loginVerifyUrl,
                             {{"email", mailId}, {"loginOtp", *loginOtp}, {"password", password}, {"otp", *otp}}),
                        WithoutSession({.payload = "data.user",
                                        .needsData = true,
                                        .signInFailure = "Failed to login! Please check your network connection."}));
}

Task<Response> HV_Requests::SignupHarvale(const std::string& firstName, const std::string& lastName,
                                          const std::string& countryName, const std::string& mailId,
                                          const std::string& password, const std::string& referral) {
    RequestFields form = SignupForm(firstName, lastName, countryName, mailId, password);
    // Optional fields are left out rather than sent empty, as with the last name.
    if (!referral.empty()) form.push_back({"refCode", referral});
    // This first step returns no account; the HV_Auth record comes from SignupOtp.
    return Ask(Post(HV_Api::SignupUrl, form),
               WithoutSession({.signInFailure = "Failed to signup! Please check your network connection."}));
}

/// Always sends "resend" as true: the server wants that for the first code, too.
Task<Response> HV_Requests::SendMailOtp(const std::string& mailId, const std::string&) {
    return Ask(Post(HV_Api::mailOtp, {{"email", mailId}, {"resend", true}}),
               WithoutSession({.signInFailure = "Failed to Send OTP! Please check your network connection."}));
}

Reply<HV_Auth> HV_Requests::SignupOtp(const std::string& firstName, const std::string& lastName,
                                      const std::string& countryName, const std::string& mailId,
                                      const std::string& password, const std::string& referral,
                                      const std::string& otp) {
    RequestFields form = SignupForm(firstName, lastName, countryName, mailId, password);
    // Here the code is sent as text, exactly as typed, whereas LoginVerify sends its codes as
    // numbers.
    form.push_back({"otp", otp});
    if (!referral.empty()) form.push_back({"refCode", referral});
    return Ask<HV_Auth>(Post(HV_Api::SignupOtp, form),
                        WithoutSession({.payload = "data.user",
                                        .needsData = true,
                                        .signInFailure = "Failed to signup! Please check your network connection."}));
}

Task<Response> HV_Requests::ForgotPassword(const std::string& email, const std::string& otp) {
    // Sets its rules by hand because WithoutSession would turn Auth::None into Auth::Device.
    return Ask(Post(HV_Api::forgotPasswordUrl, {{"email", email}, {"otp", otp}}),
               {.auth = Auth::None,
                .success = "Requesting for forgot password is success. Please check your email.",
                .endsSession = false,
                .signInFailure = "Failed to reset password! Please check your network connection."});
}

Reply<AppUpdateData> HV_Requests::GetAppUpdateData(const std::string& platform, int version) {
    // The version check also runs with Auth::None and leaves the session alone, so it can be made
    // before or after sign-in.
    return Ask<AppUpdateData>(Post(HV_Api::appUpdateUrl, {{"platform", platform}, {"version", version}}),
                              {.auth = Auth::None,
                               .success = "Get game version data success!",
                               .dataMeanSuccess = true,
                               .endsSession = false});
}

}  // namespace harvale
