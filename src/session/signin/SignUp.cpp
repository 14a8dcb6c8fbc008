// Signing up: the form, then the code that the server has sent by e-mail.

#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Analytics.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/records/Account.h"
#include "session/signin/EmailAddress.h"
#include "session/signin/HV_Authenticator.h"

namespace harvale {

void HV_Authenticator::GoToRegisterPage() {
    iAgreeToggle->Set(false);
    referralToggle->Set(false);
    RequestNavigateRegPage(1);
}

void HV_Authenticator::OnReferralToggleChange(bool on) {
    referralCodeBox->SetActive(on);
    Input(Referral).SetTextWithoutEvent("");
}

bool HV_Authenticator::IsSignUpValidationOk() {
    if (Typed(FirstName).empty() || Typed(NewEmail).empty() || Typed(NewPassword).empty()) {
        ShowMessage("Fill all the fields!");
    } else if (Trim(Typed(FirstName)).empty()) {
        MarkWrong(*regFirstNameIF, "Please enter your first name.");
    } else if (!IsEmailAddress(Typed(NewEmail))) {
        MarkWrong(*regEmailIF, "Please enter a valid email id.");
    } else if (Trim(Typed(NewPassword)).empty()) {
        MarkWrong(*regPswdIF, "Password should not be empty.");
    } else {
        return true;
    }
    return false;
}

Task<> HV_Authenticator::RequestSignupHarvale() {
    if (!IsSignUpValidationOk()) co_return;
    if (!iAgreeToggle->IsOn()) {
        ShowMessage("Kindly accept the terms to proceed.");
        co_return;
    }
    ToggleAllButtons(false);
    const Cover cover(loadingPanel);
    const auto reply = co_await HV_Requests::instance()->SignupHarvale(
        Typed(FirstName), Typed(LastName), "", Typed(NewEmail), Typed(NewPassword), Typed(Referral));
    if (!HasObject()) co_return;
    if (reply.success)
        ShowSignupOtp(true);
    else
        ShowFailure(reply);
    ToggleAllButtons(true);
}

void HV_Authenticator::ShowSignupOtp(bool isShow) {
    signupOtpIF->SetTextWithoutEvent("");
    signupOtpPanel->SetActive(isShow);
}

Task<> HV_Authenticator::RequestSignupOtp() {
    if (Typed(SignupCode).empty()) {
        ShowMessage("Enter a valid OTP!");
        co_return;
    }
    const std::string newEmail = Typed(NewEmail), farmerName = Typed(FirstName) + " " + Typed(LastName);
    ToggleAllButtons(false);
    const Cover cover(loadingPanel);
    const auto reply = co_await HV_Requests::instance()->SignupOtp(
        Typed(FirstName), Typed(LastName), "", newEmail, Typed(NewPassword), Typed(Referral), Typed(SignupCode));
    if (!HasObject()) co_return;
    ToggleAllButtons(true);
    if (!reply.success || !reply.result) {
        ShowFailure(reply);
        co_return;
    }
    const HV_Auth& session = *reply.result;
    StoreSession(session, true);
    Services::Settings().SetText(StoredSettingsConst::FARMER_NAME, farmerName);
    Services::Settings().Save();
    analyticsPort.registered(newEmail, session.uid, session.referral_uid.empty() ? "NA" : session.referral_uid);
    Enter(session);
}

void HV_Authenticator::SignUpPasteFromClipboard() {
    PasteInto(*signupOtpIF);
}

}  // namespace harvale
