#pragma once
/// Signing up: the form, then the code that the server has sent by e-mail.

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class SignUpForm : public Component {
    HARVALE_COMPONENT(SignUpForm)
public:
    void GoToRegisterPage();
    bool IsSignUpValidationOk();
    Task<> RequestSignupHarvale();
    void ShowSignupOtp(bool isShow);
    Task<> RequestSignupOtp();

protected:
    void OnStart() override;

private:
    void OnReferralToggleChange(bool on);
    static void MarkWrong(InputField& field, const std::string& text);

    Needed<InputField> regFirstNameIF, lastName, regEmailIF, regPswdIF, referralCode, signupOtpIF;
    Needed<Button> goRegisterButton, goLoginButton, registerButton, termsButton, signupPasswordEye;
    Needed<Toggle> iAgreeToggle, referralToggle;
    Needed<GameObject> referralCodeBox, signupOtpPanel;
    Needed<Button> signupOtpSubmit, closeSignupOtpBtn, signupPasteBtn;
};

}  // namespace harvale
