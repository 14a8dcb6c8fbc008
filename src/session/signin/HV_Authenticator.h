#pragma once
/// The sign-in scene: restores a stored session, or lets the player sign in, sign up or ask for a new password.

#include <optional>
#include <string>
#include <vector>

#include "core/Cover.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"
#include "engine/world/Animator.h"
#include "server/Response.h"

namespace harvale {

struct AppUpdateData;
struct HV_Auth;

class HV_Authenticator : public SingletonMono<HV_Authenticator> {
    HARVALE_COMPONENT(HV_Authenticator)
public:
    static constexpr const char *TOKEN_KEY = HVAucthenticatorConst::TOKEN_KEY,
                                *UID_KEY = HVAucthenticatorConst::UID_KEY;

    /// The server's answer to this version of the game; none until it has come.
    std::shared_ptr<const AppUpdateData> GetAppUpdateData();
    Task<> LoadAppUpdateData();

    /// Enters the game at once when the device remembers a whole session; otherwise uncovers the pages.
    void AutoLogin();
    /// The login message of the app around the game: {"token": ..., "userId": ..., "playerId": ...}.
    void SendToEngine(std::string message);
    void ChangeApiDomain(int pdt);

    // Signing in (SignIn.cpp)
    Task<> RequestLoginHarvale(std::string mailId, std::string password);
    Task<> FirstOtpRequest(std::string mailId);
    Task<> RequestToSendMailOTP(std::string mailId);
    Task<> RequestLoginWithAdditionalSecurity(std::string mailId, std::string password, std::string twoFACode,
                                              std::string mailOTP, bool twoFAEnabled);
    void GotoLoginFromRequestOtpPanel();
    void GotoLoginFrom2fa();
    void PasteFromClipboard();
    /// Called once the password is readable, or hidden again: changes the eye beside it, and the player types on.
    static void VisiblePassword(InputField& field, Image& icon);

    // Signing up (SignUp.cpp)
    void GoToRegisterPage();
    void OnReferralToggleChange(bool on);
    bool IsSignUpValidationOk();
    Task<> RequestSignupHarvale();
    void ShowSignupOtp(bool isShow);
    Task<> RequestSignupOtp();
    void SignUpPasteFromClipboard();

    // A new password (PasswordRecovery.cpp)
    Task<> RequestForgotPassword(std::string email, std::string otp);
    void ResetResetPasswordScreen();

    /// 0 forgot password, 0.5 sign in, 1 sign up.
    void RequestNavigateRegPage(float pageId);

protected:
    void OnStart() override;

private:
    enum Field {
        LoginEmail,
        LoginPassword,
        FirstName,
        LastName,
        NewEmail,
        NewPassword,
        Referral,
        TwoFactorCode,
        ForgotEmail,
        ForgotCode,
        SignupCode,
        Country,
        MailCode
    };
    InputField& Input(Field field) const { return *inputFields.at(size_t(field)); }
    const std::string& Typed(Field field) const { return Input(field).text(); }

    void ShowPages();
    void AddListenersToButtons();
    void ToggleAllButtons(bool usable);
    void ShowFailure(const Response& reply);
    void ShowMessage(const std::string& text);
    static void PasteInto(InputField& field);
    void MarkWrong(InputField& field, const std::string& text);
    /// One step at once, then one a second: "119s" to "00s", then `onEnd`.
    Routine CountDown(Ref<Text> shown, void (HV_Authenticator::*onEnd)());
    void AllowResending();
    void AllowAnotherMail();
    void StoreSession(const HV_Auth& session, bool isNewPlayer);
    void Enter(const HV_Auth& session);
    void LoadLoadingScene(bool isAutoLogin);
    Routine LeaveScene(bool isAutoLogin);
    Routine NavigateRegPage(float pageId);

    // The sign-in under way, for the steps with the codes. Everything else is read where it was typed.
    std::string email, password;
    bool isTwoFAEnabled = false;
    std::shared_ptr<AppUpdateData> appUpdateData;
    RoutineId codeCountdown, mailCountdown, pageSlide;
    std::optional<Cover> onTheWay;  // into the game

    // What the scene sets
    std::vector<Ref<InputField>> inputFields;  ///< in the order of `Field`; the next five are among them
    Needed<InputField> regFirstNameIF, regEmailIF, regPswdIF, otpInputField, signupOtpIF;
    Needed<Image> signinPasswordEyeImg, signupPasswordEyeImg;
    Needed<Text> appVersionTxt;
    float transitionTime = 0.5F;
    Needed<GameObject> loadingPanel, otpRequestPanel, twoFactorPanel, twoFAObject, mailTimerObject, signupOtpPanel;
    Needed<Button> loginButton, otpRequestButton, otpRequestGoBackToLoginButton, sendMailOtpButton,
        twoFactorEnterButton, twoFAgoLoginButton, pasteButton, signinPasswordEye, goLoginButton, goLoginButton_2;
    Needed<Button> goRegisterButton, registerButton, signupOtpSubmit, closeSignupOtpBtn, signupPasteBtn,
        signupPasswordEye, termsButton;
    Needed<Button> forgotPassButton, passResetButton;
    Needed<Toggle> iAgreeToggle, referralToggle;
    Needed<Text> timerValue, resetButtonText, resetPasswordDescText, resetPasswordTimerText;
    Needed<GameObject> referralCodeBox, resetMailInput, mailSuccessPopup, didntReceiveLabel;
    Needed<RectTransform> regScrollView;  ///< the pages side by side
    Ref<GameObject> initLoadImage, NUXSCROLL;
    Ref<Animator> fadeAnim;  ///< plays on "Start" while the player leaves for the game
};

}  // namespace harvale
