#pragma once
/// The station's page on which assets are mined. It reloads the prices before a mining starts.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "mining/station/AssetMiningUiItem.h"
#include "server/Maybe.h"

namespace harvale {

class AssetMiningUi : public Component {
    HARVALE_COMPONENT(AssetMiningUi)
protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void AskForAssets();
    void ShowAssets(const std::vector<MineableAssetData>& assets);
    void OnMiningItemClicked(const std::string& assetId);
    void OnExploreAssetClicked();
    void TourStep(int step);
    void UpdateSelectedDataUi();
    Task<> OnStartAssetMiningClicked();
    /// "HVX", "Energy" or "HVX & Energy"; "" when there is enough.
    static std::string WhatIsMissing(const MineableAssetData& asset);

    Needed<CardList> assetMiningItems;
    Needed<GameObject> mineableAssetInfoPanel, loadingPanel;
    Needed<RetryStrip> assetsMissing;
    Needed<AssetMiningUiItem> selectedAssetMiningItem;
    Needed<Text> miningAvailableTxt;
    Needed<Button> exploreAssetsBtn, assetMiningContinueBtn;

    Needed<Panel> miningConfirmationPopup, insufficientHVXPopup, miningStartedPopup;
    Needed<Text> miningConformationTxt, insufficientHVXTxt, miningStartedTxt;
    Needed<Button> assetMiningStartBtn, buyHVXBtn, miningOkayBtn;

    std::vector<MineableAssetData> assets;  // in the order of their cards
    Maybe<MineableAssetData> selectedData;
};

}  // namespace harvale
