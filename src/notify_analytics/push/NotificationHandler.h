#pragma once
/// Opens the page of a tapped push message on the farm, even if the player was still signing in when he tapped it.

#include "engine/scene/Singletons.h"

namespace harvale {

class NotificationHandler : public SingletonMono<NotificationHandler> {
    HARVALE_COMPONENT(NotificationHandler)
public:
    /// Opens the waiting page, if there is one, as soon as the farm is loaded.
    void OpenWaitingPage() { RestartRoutine(opening, PerformNotificationTask()); }

protected:
    void OnStart() override { OpenWaitingPage(); }

private:
    Routine PerformNotificationTask();
    RoutineId opening;
};

}  // namespace harvale
