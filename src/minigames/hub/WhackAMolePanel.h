#pragma once
/// The farm's panel to start whack-a-mole. It opens by a tap on the game's sign, or from a quest.

#include "engine/scene/Singletons.h"
#include "minigames/hub/TurnSignPanel.h"

namespace harvale {

class WhackAMolePanel : public SingletonMono<WhackAMolePanel, TurnSignPanel> {
    HARVALE_COMPONENT(WhackAMolePanel)
public:
    WhackAMolePanel();
    void Play() override { WhackAMoleGame(); }
    void WhackAMoleGame();
    void OpenWAMBlogPage() { OpenInfoPage(); }

protected:
    void OnStart() override;
    void ShowButtons(bool canPlay, bool hasBreak) override;

private:
    Needed<Button> learnMoreBtn;
};

}  // namespace harvale
