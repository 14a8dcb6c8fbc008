#pragma once
/// The farm's way to the seed drop: a tap on its sign opens it, and so does a quest.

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
