#pragma once
/// Switches two-factor sign-in on and off: what is needed for it stands in the pane beside the account.

#include "core/Latest.h"
#include "engine/ui/InputField.h"
#include "server/Response.h"

namespace harvale {

class TwoFactorSetup : public Component {
    HARVALE_COMPONENT(TwoFactorSetup)
public:
    /// The server was asked to switch it, and may have done so even where no answer came.
    Event<> onSwitched;
    /// The flow has ended, one way or another.
    Event<> onLeft;

    void OnClick2FAEnable() { Run(LoadSecret()); }
    void OnClick2FADisable();
    void DisableAll2FAPanels();
    /// It waits for the player or the server.
    bool IsRunning() const { return present != Step::None && present != Step::Done; }
    /// Where it leads while it is running.
    bool IsSwitchingOn() const { return present != Step::Disable; }
    /// As the profile has it after it was asked for: that tells what became of a code whose answer was lost.
    void TakeState(bool isOn);

protected:
    void OnStart() override;

private:
    enum class Step { None, Loading, Enable, Disable, Done };

    void ShowStep(Step next);
    void ForgetSecret();
    Task<> LoadSecret();
    void OnClickContinue();
    void ShowDone(bool isOn);
    Task<> SendCode(std::string code);

    Needed<GameObject> aboutTwoFactor, codePanel, secretPanel, successPanel, loaderPanel;
    Needed<Text> codeTitle, codeWords, successWords;
    Needed<Image> QRCodeImage;
    Needed<Text> QRCodeDisplayText;
    Needed<Button> QRCodeCopyBtn;
    Needed<InputField> codeField;
    Needed<Button> codeContinueBtn, codeCancelBtn, successOkBtn;

    Step present = Step::None;
    Latest answer{*this};
    std::optional<Response> lostAnswer;  // the player hears of it unless the profile has what he wanted
    std::string secret;                  // only while it is set up
};

}  // namespace harvale
