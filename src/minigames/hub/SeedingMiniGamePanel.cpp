#include "minigames/hub/SeedingMiniGamePanel.h"

#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeedingMiniGamePanel, TurnSignPanel)

SeedingMiniGamePanel::SeedingMiniGamePanel() {
    game = {MiniGameType::SEED, "Seed-Drop", "seedDropInfo", &MiniGameCooldownList::seed,
            &MiniGameCooldownConfig::seed};
}

void SeedingMiniGamePanel::SeedingGame() {
    playBtn->SetInteractable(false);
    closeBtn->SetInteractable(false);
    infoBtn->SetInteractable(false);
    World::Get().LoadSceneInBackground(SeedingGameSignPanelConst::SEEDING_SCENE);
}

}  // namespace harvale
