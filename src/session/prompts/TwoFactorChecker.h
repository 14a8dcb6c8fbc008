#pragma once
/// Reminds players on their own farm to switch on two-factor sign-in. The reminder waits until the farm has its name,
/// and comes back whenever the profile closes while two-factor sign-in is still off.
///
/// Afterwards it opens what a link has asked for, or starts the farm's intro.

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class TwoFactorChecker : public SingletonDestroy<TwoFactorChecker> {
    HARVALE_COMPONENT(TwoFactorChecker)
public:
    /// True also while the exit prompt covers the reminder.
    bool isOpened = false;

    void Open();
    void Close();
    /// Call when the profile has closed.
    void Check2FA();
    void NextFlow();

    static bool IsTwoFactorOn();
    /// Opens what a link has asked for, or starts the intro. Call when the farm has its name and two-factor sign-in is
    /// on.
    static void FollowLinkOrStartIntro();

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnFrame() override;

private:
    Routine Remind();
    void Hide();
    void ClickOnContinue();
    void ClickOnCloseApp();

    Ref<GameObject> holder;
    Ref<Button> closeAppBtn, continueBtn;
    Ref<PanelAnimator> twoFactorCheckerUIPanelAnimator;
};

}  // namespace harvale
