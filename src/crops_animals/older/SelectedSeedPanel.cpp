#include "crops_animals/older/SelectedSeedPanel.h"

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SelectedSeedPanel, Component, closeButton, seedIcon, seedNameTxt)

void SelectedSeedPanel::UpdatePanel(const std::string& seedId) {
    const Shared<AssetDetails> seeds = AllAssetsData::instance()->GetAssetDetails(seedId);
    if (!seeds) return;
    seedNameTxt->SetText(seeds->name);
    ImageLoadHelper::LoadImage(seeds->image, seedIcon, 0, true);
    object().SetActive(true);
}

}  // namespace harvale
