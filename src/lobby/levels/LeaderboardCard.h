#pragma once
/// One of the best players, with a button to visit his farm.

#include "engine/ui/Button.h"
#include "server/records/Experience.h"

namespace harvale {

class LeaderboardCard : public Component {
    HARVALE_COMPONENT(LeaderboardCard)
public:
    void SetupData(const XPLeaderboard& row, int place);

protected:
    void OnStart() override;

private:
    Task<> VisitFarm();

    Needed<Text> placeText, farmNameText, pointsText;
    Needed<Button> visitBtn;
    XPLeaderboard leaderboard;
};

}  // namespace harvale
