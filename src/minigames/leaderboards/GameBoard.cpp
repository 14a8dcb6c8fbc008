#include "minigames/leaderboards/GameBoard.h"

#include <fmt/format.h>

#include "core/HV_Core.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "minigames/hub/LeaderBoardItem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GameBoard, Component, game, scene, description, contentHolder, playBtn)

void GameBoard::OnStart() {
    playBtn->onClick.Add([this] { World::Get().LoadSceneInBackground(scene); });
}

void GameBoard::Fail() {
    if (hasCome) return;
    HV_Core::DestroyAllChildren(*contentHolder);
    description->SetText("The scores could not be loaded. Please look in again soon.");
}

void GameBoard::Clear(bool isEmpty) {
    hasCome = true;
    HV_Core::DestroyAllChildren(*contentHolder);
    playBtn->object().SetActive(isEmpty);
    description->SetText(isEmpty ? "No scores in the leaderboard Play now and get featured"
                                 : fmt::format("Here are the top scorers of the {} mini game", game));
}

void GameBoard::AddRow(int rank, const std::string& farmName, int score, bool isCurrentPlayer) {
    SceneFile::Make("minigames/hub/LeaderBoardItem", contentHolder)
        ->GetComponent<LeaderBoardItem>()
        ->AssignLeaderBoardItemData(std::to_string(rank), farmName, std::to_string(score), isCurrentPlayer);
}

}  // namespace harvale
