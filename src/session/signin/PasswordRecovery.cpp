// A forgotten password: the server sends a mail with a link, at most every two minutes.

#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "session/signin/EmailAddress.h"
#include "session/signin/HV_Authenticator.h"

namespace harvale {

Task<> HV_Authenticator::RequestForgotPassword(std::string emailText, std::string otp) {
    if (!IsEmailAddress(emailText)) {
        ShowMessage("Please enter a valid email id.");
        co_return;
    }
    if (Trim(otp).empty()) {
        ShowMessage("Please enter a 2FA code.");
        co_return;
    }
    passResetButton->SetInteractable(false);
    const auto reply = co_await HV_Requests::instance()->ForgotPassword(emailText, otp);
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(reply);
        passResetButton->SetInteractable(true);
        co_return;
    }
    resetButtonText->SetText("Resend");
    resetPasswordDescText->SetText("Email Sent!");
    resetMailInput->SetActive(false);
    mailSuccessPopup->SetActive(true);
    didntReceiveLabel->SetActive(true);
    resetPasswordTimerText->object().SetActive(true);
    RestartRoutine(mailCountdown, CountDown(resetPasswordTimerText, &HV_Authenticator::AllowAnotherMail));
}

void HV_Authenticator::AllowAnotherMail() {
    resetPasswordTimerText->object().SetActive(false);
    resetMailInput->SetActive(true);
    mailSuccessPopup->SetActive(false);
    passResetButton->SetInteractable(true);
    resetPasswordDescText->SetText("Enter your registered email ID");
}

void HV_Authenticator::ResetResetPasswordScreen() {
    StopRoutine(mailCountdown);
    AllowAnotherMail();
    Input(ForgotEmail).SetTextWithoutEvent("");
    Input(ForgotCode).SetTextWithoutEvent("");
    resetButtonText->SetText("Submit");
    didntReceiveLabel->SetActive(false);
}

}  // namespace harvale
