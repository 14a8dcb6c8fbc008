#pragma once
/// A row of a mini-game's leaderboard. The player's own one is marked.

#include <string>

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class LeaderBoardItem : public Component {
    HARVALE_COMPONENT(LeaderBoardItem)
public:
    void AssignLeaderBoardItemData(int rank, const std::string& farmName, int score, bool isCurrentPlayer);

private:
    Needed<GameObject> activeImagePanel;
    Needed<Text> rankText, farmNameText, scoreText;
    bool _isCurrentPlayer = false;
};

}  // namespace harvale
