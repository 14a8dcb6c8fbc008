// Signing in: the password, then a code sent by e-mail, and a two-factor code when the account asks for one.

#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/ui/Clipboard.h"
#include "server/HV_Requests.h"
#include "server/records/Account.h"
#include "session/signin/HV_Authenticator.h"

namespace harvale {

Task<> HV_Authenticator::RequestLoginHarvale(std::string mailId, std::string passwordText) {
    ToggleAllButtons(false);
    const Cover cover(loadingPanel);
    const auto reply = co_await HV_Requests::instance()->LoginHarvale(mailId, passwordText);
    if (!HasObject()) co_return;
    if (!reply.success || !reply.result) {
        ShowFailure(reply);
    } else if (reply.result->uid.empty()) {
        email = mailId;
        password = passwordText;
        isTwoFAEnabled = reply.result->otp;
        twoFAObject->SetActive(isTwoFAEnabled);
        otpRequestButton->SetInteractable(true);
        otpRequestPanel->SetActive(true);
    } else {
        StoreSession(*reply.result, false);
        Enter(*reply.result);
    }
    ToggleAllButtons(true);
    Input(LoginEmail).SetTextWithoutEvent("");
    Input(LoginPassword).SetTextWithoutEvent("");
}

Task<> HV_Authenticator::FirstOtpRequest(std::string mailId) {
    otpRequestButton->SetInteractable(false);
    const Cover cover(loadingPanel);
    const auto reply = co_await HV_Requests::instance()->SendMailOtp(mailId, "true");
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(reply);
        otpRequestButton->SetInteractable(true);
        co_return;
    }
    otpRequestPanel->SetActive(false);
    twoFactorPanel->SetActive(true);
    sendMailOtpButton->SetInteractable(false);
    mailTimerObject->SetActive(true);
    RestartRoutine(codeCountdown, CountDown(timerValue, &HV_Authenticator::AllowResending));
}

Task<> HV_Authenticator::RequestToSendMailOTP(std::string mailId) {
    sendMailOtpButton->SetInteractable(false);
    const auto reply = co_await HV_Requests::instance()->SendMailOtp(mailId, "true");
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(reply);
        sendMailOtpButton->SetInteractable(true);
        co_return;
    }
    mailTimerObject->SetActive(true);
    RestartRoutine(codeCountdown, CountDown(timerValue, &HV_Authenticator::AllowResending));
}

void HV_Authenticator::AllowResending() {
    StopRoutine(codeCountdown);
    mailTimerObject->SetActive(false);
    sendMailOtpButton->SetInteractable(true);
}

Task<> HV_Authenticator::RequestLoginWithAdditionalSecurity(std::string mailId, std::string passwordText,
                                                            std::string twoFACode, std::string mailCode,
                                                            bool twoFAEnabled) {
    const Cover cover(loadingPanel);
    const auto reply =
        co_await HV_Requests::instance()->LoginVerify(mailId, passwordText, twoFACode, mailCode, twoFAEnabled);
    if (!HasObject()) co_return;
    AllowResending();
    otpInputField->SetTextWithoutEvent("");
    Input(MailCode).SetTextWithoutEvent("");
    if (!reply.success || !reply.result) {
        ShowFailure(reply);
        co_return;
    }
    twoFactorPanel->SetActive(false);
    StoreSession(*reply.result, false);
    Enter(*reply.result);
}

void HV_Authenticator::GotoLoginFromRequestOtpPanel() {
    otpRequestPanel->SetActive(false);
    email.clear();
    password.clear();
}

void HV_Authenticator::GotoLoginFrom2fa() {
    otpInputField->SetTextWithoutEvent("");
    Input(MailCode).SetTextWithoutEvent("");
    twoFactorPanel->SetActive(false);
    AllowResending();
    email.clear();
    password.clear();
}

void HV_Authenticator::VisiblePassword(InputField& field, Image& icon) {
    icon.SetIcon(field.content == InputField::Content::Password ? "eye" : "eyeClosed");
    field.Focus();
}

void HV_Authenticator::PasteInto(InputField& field) {
    const std::string copied = Clipboard::Read();
    if (copied.empty()) return;
    field.SetPlaceholder(copied);
    field.SetText(copied);
}

void HV_Authenticator::PasteFromClipboard() {
    PasteInto(*otpInputField);
}

}  // namespace harvale
