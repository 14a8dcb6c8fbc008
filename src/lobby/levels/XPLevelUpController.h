#pragma once
/// Asks the server for the player's level when the farm scene starts and after what he does there, and congratulates
/// him on a new one.

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "lobby/levels/XPStanding.h"
#include "server/Response.h"

namespace harvale {

class XPLevelUpController : public SingletonMono<XPLevelUpController> {
    HARVALE_COMPONENT(XPLevelUpController)
public:
    /// The player's level and the ones beside it; none while they are unknown.
    std::optional<XPStanding> standing;
    std::vector<XPLeaderboard> leaders;
    std::vector<XPConfig> xpConfigData;  ///< what the player gets XP for
    int userProfileXpPreLevel = 0;       ///< the level that was last reported to the server
    /// A level that was reported to the server, but not celebrated yet, as the player is busy or has left the farm. 0
    /// for none.
    static inline ProcessValue<int> levelToCelebrate{0};

    /// Loads the best players into `leaders`. If there are none, tells the player why and returns false.
    Task<bool> GetXPLeaderboardsData();

protected:
    void OnStart() override;

private:
    Routine FollowActions();
    Task<> GetXPLevelupStats();
    Task<> ReportLevel(int level);
    Routine Congratulate();
    Task<> GetXpConfigData();
    static bool CanXpLevelupPanelShow();

    std::string defaultBadge;  // picture of the badge for level 0
    bool mustAskAgain = false;
    RoutineId congratulation;
};

}  // namespace harvale
