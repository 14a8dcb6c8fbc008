#pragma once
/// Decides which farm the farm scene shows: the player's own, a visited one, or the practice farm while the tutorial is
/// not complete. To show another farm, set `shownFarm` before loading the scene.
///
/// Each farm stands below a root object of its own. The components of a farm start when `FarmInit` shows it, with the
/// catalogue ready.

#include <string>

#include "core/ports/ShownFarm.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "session/Shared.h"

namespace harvale {

struct FarmDetails;

class FarmInit : public SingletonDestroy<FarmInit> {
    HARVALE_COMPONENT(FarmInit)
public:
    /// The visited farm; the world map sets it.
    static inline ProcessValue<Shared<FarmDetails>> coPlayerFarmDetails;
    /// True when the player comes straight from the finished tutorial.
    static inline ProcessValue<bool> isRedirectionFromRoseFarm{false};
    /// The task at which the tutorial goes on.
    static inline ProcessValue<int> currentTaskIndex{0};

    static void UpdateFarmToPlayer();
    void LoadFarmSetup(FarmType farm);

protected:
    void OnStart() override;

private:
    void InitFarmSetup();
    void ShowPracticeFarm(int serverLevel, int deviceLevel);
    Task<> UpdateTheCompletedLeftOverValue(int serverLevel);
    Task<> UpdateTheLeftOverLevelInRoseFarm(int serverLevel, int deviceLevel);
    Task<> RefreshAssetsData();
    void ShowLoadingScreen();
    void EnableRetryButton(std::function<void()> retry);

    Needed<GameObject> playerFarm, coPlayerFarm, roseFarm;
    Needed<GameObject> gameSceneLoadingScreen, loaderCircle;
    Needed<Button> retryButton;
};

}  // namespace harvale
