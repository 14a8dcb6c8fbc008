#pragma once
/// Opens before a round of bait fishing when the server limits how many rounds a player has in a row.

#include "engine/scene/Singletons.h"
#include "minigames/hub/TurnSignPanel.h"

namespace harvale {

class BaitFishingSignPanel : public SingletonMono<BaitFishingSignPanel, TurnSignPanel> {
    HARVALE_COMPONENT(BaitFishingSignPanel)
public:
    BaitFishingSignPanel();
    /// True when the server limits the rounds. Without a limit, the lake starts the round without this panel.
    static bool IsNeeded();
    void PlayBaitFishingGame();
    void Play() override { PlayBaitFishingGame(); }
};

}  // namespace harvale
