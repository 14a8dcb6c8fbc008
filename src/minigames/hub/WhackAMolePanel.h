#pragma once
/// The farm's way to the moles: a tap on their sign opens it, and so does a quest.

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
