#pragma once
/// Tells the player that there is a newer version of the game, and leads to the store. A required update can't be put
/// off. The panel shows on the sign-in page and on the farm.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

struct AppUpdateData;

class AppUpdatePanel : public SingletonMono<AppUpdatePanel, Panel> {
    HARVALE_COMPONENT(AppUpdatePanel)
public:
    static constexpr const char* IGNORED_VERSION_KEY = "IgnoredVersionUpdate";  ///< setting: the last version put off

    void CheckForAppUpdate(const AppUpdateData& versionData);

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;

private:
    Routine OpenInSight();
    void IgnoreUpdate();
    void KeepIgnoredVersion() const;
    static void GoForUpdate();

    Needed<Text> alertHeader, alertContent;
    Needed<Button> updateButton, laterButton;
    int newVersion = 0, ignoredVersion = 0;
};

}  // namespace harvale
