#include "mining/station/HvxAssetsView.h"

#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HvxAssetsView, Component, gcAssetsDropDown, gcAssetImage, priceValueTxt,
                         burnAvailableGcValueTxt)

void HvxAssetsView::OnCreate() {
    gcAssetsDropDown->onChanged.Add([this](int option) { OnAssetsChanged(option); });
}

void HvxAssetsView::OnEnable() {
    gcAssets = *LoadGameData::instance()->GetGcAssets();
    std::vector<std::string> options{"None"};
    for (const GcAsset& asset : gcAssets) options.push_back(asset.asset.name);
    gcAssetsDropDown->SetOptions(options);
    OnAssetsChanged(0);
    OnSecond();
}

void HvxAssetsView::OnSecond() {
    burnAvailableGcValueTxt->SetText(NumberText(AllAssetsData::instance()->GetAvailableBal(AssetIds::HVX)) + " HVX");
}

void HvxAssetsView::OnAssetsChanged(int option) {
    const bool isNone = option < 1 || option > int(gcAssets.size());
    const std::string assetId = isNone ? AssetIds::CHICHU : gcAssets[size_t(option - 1)].asset_id;
    priceValueTxt->SetText(isNone ? "None" : NumberText(gcAssets[size_t(option - 1)].gcAmount) + " HVX");
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    if (asset) ImageLoadHelper::LoadImage(asset->image, gcAssetImage, 0, true);
}

}  // namespace harvale
