#pragma once
/// Reminds players on their own farm to switch on two-factor sign-in. It waits until the farm has its name, and comes
/// back whenever the profile closes and nothing has changed. It goes once the profile says that it is on.
///
/// After that it leads on: to what a link asked for, or to the tour for new players.

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class TwoFactorChecker : public SingletonDestroy<TwoFactorChecker> {
    HARVALE_COMPONENT(TwoFactorChecker)
public:
    /// Also while the question whether to leave covers it.
    bool isOpened = false;

    void Open();
    void Close();
    /// The profile has closed.
    void Check2FA();
    void NextFlow();

    static bool IsTwoFactorOn();
    /// Nothing more is asked of the player who comes to the farm.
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
