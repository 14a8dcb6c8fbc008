#pragma once
/// A bell with the number of notices that wait in the news panel. It swings when one arrives. The lobby has one, and so
/// has the farm.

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
    float lightObjectSpeed = 0.25F;                               // of `t`, in hundredths each second
    RoutineId swinging;

    /// Over many swings the bell comes to rest and begins anew: the way from one limit to the other, for all bells.
    static inline ProcessValue<float> t{0};
};

}  // namespace harvale
