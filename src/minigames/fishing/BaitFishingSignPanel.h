#pragma once
/// Stands before a round of bait fishing: the player has only some of them in a row.

#include "engine/scene/Singletons.h"
#include "minigames/hub/TurnSignPanel.h"

namespace harvale {

class BaitFishingSignPanel : public SingletonMono<BaitFishingSignPanel, TurnSignPanel> {
    HARVALE_COMPONENT(BaitFishingSignPanel)
public:
    BaitFishingSignPanel();
    /// Whether rounds are counted at all: the lake asks before it opens this.
    static bool IsNeeded();
    void PlayBaitFishingGame();
    void Play() override { PlayBaitFishingGame(); }
};

}  // namespace harvale
