#pragma once
/// The end of the tutorial: Rose says goodbye, the player takes his gifts and leaves for his own farm.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class ClaimRewardScreen : public SingletonMono<ClaimRewardScreen, Panel> {
    HARVALE_COMPONENT(ClaimRewardScreen)
public:
    void OpenLotMoreScreen();
    void EnableClaimRewardScreen();

protected:
    void OnStart() override;

private:
    Task<> AddTrialAssetsToTheAccount();
    Task<bool> ReportMissingLevels();
    void RebootPlayerFarm();

    Needed<Panel> lotMoreScreen;
    Needed<Text> congratulationsText, giftsMessage;
    Needed<Button> toGiftsBtn;
    std::vector<Ref<Text>> claimRewardScreenAssetTexts;
    std::vector<Ref<Image>> giftPictures;
    Needed<Button> continueToFarmButton, retryButton;
    Needed<GameObject> claimScreenLoader;
};

}  // namespace harvale
