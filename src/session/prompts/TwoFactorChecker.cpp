#include "session/prompts/TwoFactorChecker.h"

#include "core/PanelRegistry.h"
#include "core/constants/SceneNames.h"
#include "core/ports/FarmScene.h"
#include "core/ports/Links.h"
#include "core/ports/Lobby.h"
#include "core/ports/Profile.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/Tutorial.h"
#include "server/records/Account.h"
#include "session/LoadGameData.h"
#include "session/prompts/ExitPrompt.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TwoFactorChecker, Component, isOpened, holder, closeAppBtn, continueBtn,
                         twoFactorCheckerUIPanelAnimator)

namespace {

constexpr double secondsUntilReminder = 0.5;

}  // namespace

void TwoFactorChecker::OnClaimed() {
    PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; }, .refusesActionPopups = true});
}

void TwoFactorChecker::OnStart() {
    if (!holder) return;  // this scene has no such panel
    closeAppBtn->onClick.RemoveAll();
    closeAppBtn->onClick.Add([this] { ClickOnCloseApp(); });
    continueBtn->onClick.RemoveAll();
    continueBtn->onClick.Add([this] { ClickOnContinue(); });
    if (shownFarm == FarmType::PLAYER_FARM) StartRoutine(Remind());
}

Routine TwoFactorChecker::Remind() {
    co_await Seconds(secondsUntilReminder);
    // Waits until panels that greet the player, such as a new level, are closed: they would cover the profile that
    // opens from here.
    co_await Until([] { return !farmScenePort.isFarmNameWanted() && !PanelRegistry::IsAnyOpen(); });
    if (!IsTwoFactorOn()) Open();
}

/// Closes the reminder once two-factor sign-in is on: the reply that says so may come after the profile has closed.
void TwoFactorChecker::OnFrame() {
    if (!isOpened || !IsTwoFactorOn()) return;
    Close();
    NextFlow();
}

bool TwoFactorChecker::IsTwoFactorOn() {
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    return profile && profile->otp;
}

// --- The panel -------------------------------------------------------------------------------------------------------

void TwoFactorChecker::Open() {
    if (!holder) return;
    lobbyPort.leaveLobby();
    isOpened = true;
    twoFactorCheckerUIPanelAnimator->Show(holder);
}

void TwoFactorChecker::Close() {
    isOpened = false;
    Hide();
}

void TwoFactorChecker::Hide() {
    if (holder) twoFactorCheckerUIPanelAnimator->Hide(holder);
}

void TwoFactorChecker::ClickOnContinue() {
    profilePort.openTwoFactorSetup();
    Close();
}

/// Hides the reminder without closing it: a player who stays sees it again.
void TwoFactorChecker::ClickOnCloseApp() {
    Hide();
    ExitPrompt::instance()->ShowExitPrompt();
}

// --- What follows ----------------------------------------------------------------------------------------------------

void TwoFactorChecker::Check2FA() {
    if (shownFarm == FarmType::PLAYER_FARM && !IsTwoFactorOn())
        Open();
    else
        NextFlow();
}

/// Goes on to the link or the intro. While the player is asked for the farm's name, that dialog does so afterwards.
void TwoFactorChecker::NextFlow() {
    if (shownFarm == FarmType::PLAYER_FARM && !farmScenePort.isFarmNameWanted()) FollowLinkOrStartIntro();
}

void TwoFactorChecker::FollowLinkOrStartIntro() {
    if (!linksPort.hasReceivedLink()) return tutorialPort.startIntro();
    if (linksPort.isGoingFishing()) return World::Get().LoadScene(FisihingSignPanelConst::FISHING_SCENE);
    linksPort.openSharedJob();
}

}  // namespace harvale
