#include "session/signin/NewPasswordForm.h"

#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "session/signin/EmailAddress.h"
#include "session/signin/HV_Authenticator.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NewPasswordForm, Component, forgotEmail, forgotCode, passResetButton, goLoginButton_2,
                         resetPasswordDescText, resetPasswordTimerText, resetMailInput, mailSuccessPopup,
                         didntReceiveLabel)

void NewPasswordForm::OnStart() {
    HV_Authenticator::OnTry(*passResetButton,
                            [this] { Run(RequestForgotPassword(forgotEmail->text(), forgotCode->text())); });
    goLoginButton_2->onClick.Add([this] {
        constexpr double secondsToSlideAway = 0.2;
        HV_Authenticator::instance()->RequestNavigateRegPage(0.5F);
        CallLater(secondsToSlideAway, [this] { ResetResetPasswordScreen(); });
    });
}

Task<> NewPasswordForm::RequestForgotPassword(std::string email, std::string otp) {
    if (!IsEmailAddress(email)) co_return HV_Authenticator::ShowMessage("Please enter a valid email id.");
    if (Trim(otp).empty()) co_return HV_Authenticator::ShowMessage("Please enter a 2FA code.");
    passResetButton->SetInteractable(false);
    const auto reply = co_await HV_Requests::instance()->ForgotPassword(email, otp);
    if (!HasObject()) co_return;
    if (!reply.success) {
        passResetButton->SetInteractable(true);
        co_return HV_Authenticator::ShowFailure(reply);
    }
    passResetButton->SetCaption("Resend");
    resetPasswordDescText->SetText("Email Sent!");
    resetMailInput->SetActive(false);
    mailSuccessPopup->SetActive(true);
    didntReceiveLabel->SetActive(true);
    resetPasswordTimerText->object().SetActive(true);
    RestartRoutine(mailCountdown, HV_Authenticator::CountDown(resetPasswordTimerText, [this] { AllowAnotherMail(); }));
}

void NewPasswordForm::AllowAnotherMail() {
    resetPasswordTimerText->object().SetActive(false);
    resetMailInput->SetActive(true);
    mailSuccessPopup->SetActive(false);
    passResetButton->SetInteractable(true);
    resetPasswordDescText->SetText("Enter your registered email ID");
}

void NewPasswordForm::ResetResetPasswordScreen() {
    StopRoutine(mailCountdown);
    AllowAnotherMail();
    forgotEmail->SetTextWithoutEvent("");
    forgotCode->SetTextWithoutEvent("");
    passResetButton->SetCaption("Submit");
    didntReceiveLabel->SetActive(false);
}

}  // namespace harvale
