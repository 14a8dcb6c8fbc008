#pragma once
/// The best players of the mini-games, a tab for each game. Rows of the last visit stay until new ones have come.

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
