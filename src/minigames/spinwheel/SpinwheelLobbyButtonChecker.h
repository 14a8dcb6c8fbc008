#pragma once
/// The lobby's way to the wheel: it tells when today's free spin waits, and hides while the server has the wheel
/// switched off.

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class SpinwheelLobbyButtonChecker : public SingletonMono<SpinwheelLobbyButtonChecker> {
    HARVALE_COMPONENT(SpinwheelLobbyButtonChecker)
public:
    void DisplayFreeSpinCount(int completedSpins);

protected:
    void OnStart() override;

private:
    Needed<GameObject> thisNotificationCountHolder;
    Needed<Text> thisNotificationCounterText;
};

}  // namespace harvale
