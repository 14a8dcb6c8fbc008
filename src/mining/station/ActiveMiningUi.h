#pragma once
/// The station's page with all that runs, in two lists: HVX, and assets stage by stage.

#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "hud/tours/IOnBoardingElement.h"
#include "mining/ActiveAssetMiningData.h"

namespace harvale {

class ActiveMiningUi : public SingletonMono<ActiveMiningUi>, public IOnBoardingElement {
    HARVALE_COMPONENT(ActiveMiningUi)
public:
    Task<> FetchActiveMining();
    Task<> LoadActiveHVXMinings();

    Routine PrepareOnBoardingScreen() override;
    void UpdateScreen() override;
    Routine OnBoardingAction() override;

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowList(ActiveAssetMiningData::ListOf list);

    Needed<Toggle> activeHVXMiningTabButton, activeAssetsButton;
    Needed<CardList> activeHVXMinings, activeAssetMinings;
    Needed<GameObject> loadingPanel, hvxLoader;
    Needed<RetryStrip> networkError;   // in place of the HVX minings
    Needed<RetryStrip> assetsMissing;  // in place of the others
};

}  // namespace harvale
