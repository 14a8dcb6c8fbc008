#pragma once
/// Covers the whole game while the server is being worked on, and asks each minute whether it still is.

#include "engine/scene/Singletons.h"

namespace harvale {

class MaintenanceChecker : public Singleton<MaintenanceChecker> {
    HARVALE_COMPONENT(MaintenanceChecker)
public:
    /// Asks the launch settings, and shows or hides the screen. Without a word about maintenance there it stays as it
    /// is.
    bool IsMaintenanceEnabled();
    void SetMaintenancePanel(bool isShown);
    bool IsShown() const;

private:
    Routine AskLater();
    Task<> AskAgain();

    Needed<GameObject> maintenanceScreen;
    RoutineId nextQuestion;
};

}  // namespace harvale
