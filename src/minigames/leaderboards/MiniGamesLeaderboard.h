#pragma once
/// The best players of the mini-games, with a tab for each game. Old rows stay until new ones are loaded.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "minigames/leaderboards/GameBoard.h"

namespace harvale {

class MiniGamesLeaderboard : public SingletonMono<MiniGamesLeaderboard, Panel> {
    HARVALE_COMPONENT(MiniGamesLeaderboard)
protected:
    void OnOpened() override;

private:
    Task<> GetLeaderBoardData();
    Task<> GetSeedingLeaderBoardData();
    Task<> GetWhackAMoleLeaderBoardData();

    Needed<Toggle> baitFishingTab;
    Needed<GameBoard> baitFishing, speedFishing, seedDrop, whackAMole;
};

}  // namespace harvale
