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
    /// None while it is not known.
    std::optional<XPStanding> standing;
    std::vector<XPLeaderboard> leaders;
    std::vector<XPConfig> xpConfigData;  ///< what earns experience
    int userProfileXpPreLevel = 0;       ///< the level last reported
    /// The server knows it, the player doesn't: he has left the farm before, or is busy. 0 for none.
    static inline ProcessValue<int> levelToCelebrate{0};

    /// False when there are none to show; the player has been told why.
    Task<bool> GetXPLeaderboardsData();

protected:
    void OnStart() override;

private:
    Routine FollowDeeds();
    Task<> GetXPLevelupStats();
    Task<> ReportLevel(int level);
    Routine Congratulate();
    Task<> GetXpConfigData();
    static bool CanXpLevelupPanelShow();

    std::string defaultBadge;  // a picture's address
    bool mustAskAgain = false;
    RoutineId congratulation;
};

}  // namespace harvale
