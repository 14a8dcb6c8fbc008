/*
 * Switches one board between waiting, failed and loaded. The first successful reply sets isLoaded,
 * which Show reaches through Describe, and from then on Fail leaves the board as it is.
 */
#include "minigames/leaderboards/GameBoard.h"

#include <fmt/format.h>

#include "engine/scene/World.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GameBoard, Component, game, scene, description, rows, waiting, playBtn)

void GameBoard::OnStart() {
    playBtn->onClick.Add([this] { World::Get().LoadSceneInBackground(scene); });
}

void GameBoard::Fail() {
    if (isLoaded) return;
    waiting->SetActive(false);
    description->SetText("The scores could not be loaded. Please look in again soon.");
}

void GameBoard::Describe(bool isEmpty) {
    isLoaded = true;
    waiting->SetActive(false);
    // Runs again with each successful reply, so the button goes away once scores exist.
    playBtn->object().SetActive(isEmpty);
    description->SetText(isEmpty ? "No scores in the leaderboard Play now and get featured"
                                 : fmt::format("Here are the top scorers of the {} mini game", game));
}

}  // namespace harvale
