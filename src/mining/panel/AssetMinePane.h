#pragma once
/// Beside the cards of assets: what mining the chosen one takes. The button gives way to those that get what is
/// missing.

#include "engine/ui/Button.h"
#include "mining/panel/AssetMineCard.h"

namespace harvale {

class AssetMinePane : public Component {
    HARVALE_COMPONENT(AssetMinePane)
public:
    /// These costs are sent, too.
    void Show(const AssetMineCard& card);
    /// Its card is chosen no more.
    void Close();

protected:
    void OnCreate() override;

private:
    void ShowWhatIsMissing(const AssetMineCard& card);
    Task<> Start();

    Needed<Button> sam_closeBtn, sam_infoBtn, sam_buyHvxBtn, sam_buyEnergyBtn, sam_startMineBtn;
    Needed<Image> sam_assetImg;
    Needed<Text> sam_assetNameTxt, sam_energyValueTxt, sam_hvxValueTxt, sam_gamesTimeLabelTxt, sam_gamesTimeValueTxt;
    Needed<Text> sam_warningMsgTxt;
};

}  // namespace harvale
