#pragma once
/// Covers the whole game during the server's maintenance, and asks each minute whether that is over.

#include "engine/scene/Singletons.h"

namespace harvale {

class MaintenanceChecker : public Singleton<MaintenanceChecker> {
    HARVALE_COMPONENT(MaintenanceChecker)
public:
    /// True during maintenance. Shows or hides the screen as the launch settings say; if they don't mention
    /// maintenance, the screen stays as it is.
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
