#pragma once
/// A card for a running mining: its progress, and buttons for what the player can do.

#include "engine/ui/Button.h"
#include "mining/RunningMining.h"

namespace harvale {

class ActiveMineCard : public Component {
    HARVALE_COMPONENT(ActiveMineCard)
public:
    void Init(const RunningMining& running);
    bool Shows(const RunningMining& other) const { return mining.IsSame(other); }

    RunningMining mining;
    std::string assetId, assetName;
    bool isSeed = false;

    Needed<Button> playBtn, hireBtn, cancelBtn, shareBtn, collectBtn;

protected:
    void OnCreate() override;
    void OnEnable() override { ShowProgress(); }
    void OnSecond() override { ShowProgress(); }

private:
    void ShowAmounts();
    void ShowProgress();
    void ShowStatus();

    Needed<Image> assetImage, progressImage, progressBar;
    Needed<Text> assetNameTxt, qtyTxt, hvxTxt, gamesTxt, timeTxt, statusTxt;
    Needed<GameObject> qtyHolder, hvxHolder, gamesHolder, timeHolder, shineImage;
};

}  // namespace harvale
