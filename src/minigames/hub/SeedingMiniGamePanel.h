#pragma once
/// The farm's panel to start seed drop. It opens by a tap on the game's sign, or from a quest.

#include "engine/scene/Singletons.h"
#include "minigames/hub/TurnSignPanel.h"

namespace harvale {

class SeedingMiniGamePanel : public SingletonMono<SeedingMiniGamePanel, TurnSignPanel> {
    HARVALE_COMPONENT(SeedingMiniGamePanel)
public:
    SeedingMiniGamePanel();
    void Play() override { SeedingGame(); }
    void SeedingGame();
};

}  // namespace harvale
