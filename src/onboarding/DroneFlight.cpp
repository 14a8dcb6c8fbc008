#include "onboarding/DroneFlight.h"

#include "core/ports/Tutorial.h"
#include "engine/host/SceneFade.h"
#include "engine/world/MeshView.h"
#include "farm/avatar/Avatar.h"
#include "farm/avatar/AvatarAnimConst.h"
#include "farm/avatar/AvatarAnimation.h"
#include "onboarding/OnboardingConst.h"
#include "onboarding/OnboardingLevels.h"
#include "onboarding/OnboardingUIEvents.h"
#include "server/Deployment.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(DroneFlight, Component,
                                      (SetAvatarPositionDrone, SetAvatarAnimDrone, OnDroneAnimationComplete),
                                      droneTimelineObject, filmScreen, onboardingVideoPlayer, landingPlace)

/// Starts the flight or the film. Also reports the first task as complete.
void DroneFlight::PlayDroneAnimation() {
    OnboardingUIEvents::instance()->DisableDialogueScreen();
    Run(OnboardingLevels::UpdatePlayerOnboardingLevel(OnboardingTaskIndex::ONBOARDING_INTRO_TASK));
    const std::string& film = Deployment::Current().introFilm;
    if (!film.empty()) return PlayFilm(film);
    StartRoutine(TakeOff());
}

Routine DroneFlight::TakeOff() {
    SceneFade::BeforeCut();
    co_await EndOfFrame();
    droneTimelineObject->SetActive(true);
    GetComponent<Timeline>()->Play();
}

/// Plays the film, and then goes on as after the flight. A film that can't be played ends at once.
void DroneFlight::PlayFilm(const std::string& address) {
    filmScreen->SetActive(true);
    onboardingVideoPlayer->SetAddress(address);
    onboardingVideoPlayer->onEnd.Add([this](VideoPlayer&) {
        filmScreen->SetActive(false);
        SetAvatarPositionDrone();
        OnDroneAnimationComplete();
    });
    onboardingVideoPlayer->Play();
}

/// Puts the farmer at the landing place, but hides him until he jumps off the drone.
void DroneFlight::SetAvatarPositionDrone() {
    Avatar::instance()->SetAvatarPosition(landingPlace);
    ShowFarmer(false);
}

void DroneFlight::SetAvatarAnimDrone() {
    constexpr double secondsUntilSeen = 0.2;
    Avatar::instance()->GetComponent<AvatarAnimation>()->ChangeAnimator(AvatarAnimConst::DRONE_JUMP_ANIM);
    CallLater(secondsUntilSeen, [] { ShowFarmer(true); });
}

void DroneFlight::ShowFarmer(bool isShown) {
    for (const Ref<MeshView>& part : Avatar::instance()->object().GetComponentsInChildren<MeshView>(true)) {
        part->SetEnabled(isShown);
    }
}

void DroneFlight::OnDroneAnimationComplete() {
    StartRoutine(Land());
}

Routine DroneFlight::Land() {
    SceneFade::BeforeCut();
    co_await EndOfFrame();
    ShowFarmer(true);
    droneTimelineObject->SetActive(false);
    tutorialPort.endTutorialStep(TutorialAction::Closed, std::string(OnboardingConst::DRONE_VIDEO));
}

}  // namespace harvale
