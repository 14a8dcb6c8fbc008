#pragma once
/// A forgotten password: the server sends a mail. The player can ask for another one after two minutes, or after going
/// back to the sign-in page.

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace harvale {

class NewPasswordForm : public Component {
    HARVALE_COMPONENT(NewPasswordForm)
public:
    Task<> RequestForgotPassword(std::string email, std::string otp);
    void ResetResetPasswordScreen();

protected:
    void OnStart() override;

private:
    void AllowAnotherMail();

    RoutineId mailCountdown;

    Needed<InputField> forgotEmail, forgotCode;
    Needed<Button> passResetButton, goLoginButton_2;
    Needed<Text> resetPasswordDescText, resetPasswordTimerText;
    Needed<GameObject> resetMailInput, mailSuccessPopup, didntReceiveLabel;
};

}  // namespace harvale
