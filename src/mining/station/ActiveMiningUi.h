#pragma once
/// The station's page of running minings, in two lists: HVX, and assets that are mined in stages.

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
    Needed<RetryStrip> networkError;   // shows after a failure, if no HVX minings are known
    Needed<RetryStrip> assetsMissing;  // shows after a failure, if no asset minings are known
};

}  // namespace harvale
