#pragma once
/// Flies the player over Rose's farm before the first task. At the end the farmer jumps off. The flight itself is an
/// animation, which calls the operations below on its way. Where the game's makers have a film to show, that takes its
/// place.

#include "engine/scene/Singletons.h"
#include "engine/video/VideoPlayer.h"
#include "engine/world/CameraView.h"
#include "engine/world/Timeline.h"

namespace harvale {

class DroneFlight : public SingletonMono<DroneFlight> {
    HARVALE_COMPONENT(DroneFlight)
public:
    void PlayDroneAnimation();

    // Signals of the flight
    void SetAvatarPositionDrone();
    void SetAvatarAnimDrone();
    void OnDroneAnimationComplete();

private:
    Routine TakeOff();
    Routine Land();
    void PlayFilm(const std::string& address);
    static void ShowFarmer(bool isShown);

    Needed<GameObject> droneTimelineObject;  ///< with the drone and its camera
    Needed<GameObject> filmScreen;
    Needed<VideoPlayer> onboardingVideoPlayer;
    Vec3 landingPlace{0};
};

}  // namespace harvale
