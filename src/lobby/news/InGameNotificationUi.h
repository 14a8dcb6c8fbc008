#pragma once
/// A bell with the number of notices that wait in the news panel. It swings when a notice arrives. There is one bell in
/// the lobby and one on the farm.

#include "engine/base/ProcessValue.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class InGameNotificationUi : public Component {
    HARVALE_COMPONENT(InGameNotificationUi)
protected:
    void OnStart() override;
    void OnEnable() override { Turn(0); }

private:
    void DisplayNotificationCount();
    void AnimateBellIcon();
    Routine Swing();
    void Turn(float degrees);

    Needed<GameObject> bellIcon, notificationCountHolder;
    Needed<Text> notificationCountText;
    float maxAngleOfDeflection = 30, minAngleOfDeflection = -30;  // degrees
    float SpeedOfPendulum = 6;                                    // radians each second
    float lightObjectSpeed = 0.25F;                               // change of `t`, in hundredths each second
    RoutineId swinging;

    /// Changes the width of the swings, 0 to 1: they shrink to none at 0.5, then grow again. Shared by all bells.
    static inline ProcessValue<float> t{0};
};

}  // namespace harvale
