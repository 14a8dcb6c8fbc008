#pragma once
/// Flies the player over Rose's farm at the end of the first task. Then the farmer jumps off the drone. The flight is
/// an animation, which calls the functions below. If the deployment has an `introFilm`, that plays instead.

#include "engine/scene/Singletons.h"
#include "engine/video/VideoPlayer.h"
#include "engine/world/CameraView.h"
#include "engine/world/Timeline.h"

namespace harvale {

class DroneFlight : public SingletonMono<DroneFlight> {
    HARVALE_COMPONENT(DroneFlight)
public:
    void PlayDroneAnimation();

    // Called by the flight's animation
    void SetAvatarPositionDrone();
    void SetAvatarAnimDrone();
    void OnDroneAnimationComplete();

private:
    Routine TakeOff();
    Routine Land();
    void PlayFilm(const std::string& address);
    static void ShowFarmer(bool isShown);

    Needed<GameObject> droneTimelineObject;  ///< contains the drone and its camera
    Needed<GameObject> filmScreen;
    Needed<VideoPlayer> onboardingVideoPlayer;
    Vec3 landingPlace{0};
};

}  // namespace harvale
