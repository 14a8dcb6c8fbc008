#include "minigames/hub/LeaderBoardItem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LeaderBoardItem, Component, activeImagePanel, rankText, farmNameText, scoreText,
                         _isCurrentPlayer)

void LeaderBoardItem::AssignLeaderBoardItemData(const std::string& rank, const std::string& farmName,
                                                const std::string& score, bool isCurrentPlayer) {
    rankText->SetText(rank);
    farmNameText->SetText(farmName.empty() ? "Harvale Farmer" : farmName);
    scoreText->SetText(score);
    _isCurrentPlayer = isCurrentPlayer;
    activeImagePanel->SetActive(isCurrentPlayer);
    if (isCurrentPlayer) farmNameText->SetColor({0, 0, 0, 1});
}

}  // namespace harvale
