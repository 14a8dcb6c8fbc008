#pragma once
/// Asks the player for the name of a new farm, and keeps the name once the server has taken it. Then the game goes on:
/// the two-factor reminder follows, or whatever would have come after it.

#include <string>

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace harvale {

struct Farm;

class FarmNameChecker : public SingletonDestroy<FarmNameChecker> {
    HARVALE_COMPONENT(FarmNameChecker)
public:
    /// True also while the dialog is hidden behind the question whether to leave the game.
    bool isOpened = false;

    /// True also while the game doesn't know yet whether the farm has a name.
    bool IsWanted() const { return isChecking || isOpened; }

    void Open();
    void Close();

protected:
    void OnClaimed() override;
    void OnStart() override;

private:
    Routine AskForMissingName();
    void Hide();
    void ClickOnCloseApp();
    void OnNameValueChange(const std::string& value);
    void ClickOnContinue();
    Task<> SetFarmNameAsync(std::string name);
    void ShowSuccess(const std::string& name);
    void ShowRefusal(const std::string& reason);
    void MarkWrong(bool isWrong);
    void GoOn();

    Ref<GameObject> holder, loadingPanel, setNamePanel, successPanel;
    Ref<Button> closeAppBtn, continueBtn, successBtn;
    Ref<InputField> farmNameInputField;
    Ref<Text> farmNameText;
    Ref<PanelAnimator> farmNameCheckerUIPanelAnimator;
    bool isChecking = false;  // still finding out whether the farm has a name
};

}  // namespace harvale
