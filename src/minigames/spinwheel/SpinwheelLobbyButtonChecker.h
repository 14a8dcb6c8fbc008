#pragma once
/// The lobby's button for the wheel. It shows whether today's free spin is still available, and is hidden if the server
/// has the wheel switched off.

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
