#pragma once
/// Opens on the farm the page that a tapped notice has asked for, perhaps while the player was still signing in.

#include "engine/scene/Singletons.h"

namespace harvale {

class NotificationHandler : public SingletonMono<NotificationHandler> {
    HARVALE_COMPONENT(NotificationHandler)
public:
    /// As soon as the farm is there, and only once.
    void OpenWaitingPage() { RestartRoutine(opening, PerformNotificationTask()); }

protected:
    void OnStart() override { OpenWaitingPage(); }

private:
    Routine PerformNotificationTask();
    RoutineId opening;
};

}  // namespace harvale
