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
    // What greets the player, such as a new level, is read first: it would lie over the profile that opens from here.
    co_await Until([] { return !farmScenePort.isFarmNameWanted() && !PanelRegistry::IsAnyOpen(); });
    if (!IsTwoFactorOn()) Open();
}

/// The answer that tells it may come after the profile has closed.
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

/// It is still open: who stays sees it again.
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

/// While the farm's name is asked for, that dialog goes on from there.
void TwoFactorChecker::NextFlow() {
    if (shownFarm == FarmType::PLAYER_FARM && !farmScenePort.isFarmNameWanted()) FollowLinkOrStartIntro();
}

void TwoFactorChecker::FollowLinkOrStartIntro() {
    if (!linksPort.hasReceivedLink()) return tutorialPort.startIntro();
    if (linksPort.isGoingFishing()) return World::Get().LoadScene(FisihingSignPanelConst::FISHING_SCENE);
    linksPort.openSharedJob();
}

}  // namespace harvale
