#pragma once
/// Deletes the player's account after a warning, his password and a code from a mail. If he leaves at any step, he has
/// to start again.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/Steps.h"
#include "engine/ui/InputField.h"

namespace harvale {

class AccountRemoval : public Panel {
    HARVALE_COMPONENT(AccountRemoval)
public:
    /// Opens the warning, which leads to the first step.
    void Begin() { accountRemovalDisclaimerPopup->Open(); }
    void Leave();

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;

private:
    enum class Step { Password, RequestCode, Codes };

    void ShowStep(Step next);
    void OnClickNext();
    Task<> RequestPasswordVerify(std::string password);
    Task<> RequestAccountRemovalOtp();
    Task<> ResendOtp();
    Task<> RequestAccountRemoval();
    void StartResendTimer();
    Routine CountDown();

    Needed<Panel> accountRemovalDisclaimerPopup, accountRemovalSuccessPopup;
    Needed<Button> accountDeletionDisclaimerContinueButton;

    Needed<Steps> steps;
    Needed<Text> accountRemovalPopupSubHeaderText;
    Needed<InputField> passwordInput, otpInput, twoFAInput;
    Needed<GameObject> otpResendSection;
    Needed<Text> otpRequestTimerText;
    Needed<Button> resendButton;
    /// The second button, in red, takes the place of the first one in the last step.
    Needed<Button> passwordVerifyOrRequestOtpButton, accountRemovalConfirmationRemoveButton;

    Step step = Step::Password;
    Latest answer{*this};
    RoutineId resendTimer;
};

}  // namespace harvale
