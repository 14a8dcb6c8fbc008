#include "minigames/hub/LeaderBoardItem.h"

#include "engine/draw/Palette.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LeaderBoardItem, Component, activeImagePanel, rankText, farmNameText, scoreText,
                         _isCurrentPlayer)

void LeaderBoardItem::AssignLeaderBoardItemData(int rank, const std::string& farmName, int score,
                                                bool isCurrentPlayer) {
    rankText->SetText(std::to_string(rank));
    farmNameText->SetText(farmName.empty() ? "Harvale Farmer" : farmName);
    scoreText->SetText(std::to_string(score));
    _isCurrentPlayer = isCurrentPlayer;
    activeImagePanel->SetActive(isCurrentPlayer);
    farmNameText->SetColor(isCurrentPlayer ? Color{0, 0, 0, 1} : Palette::Get("ink"));  // rows are reused
}

}  // namespace harvale
