#include "mining/building/BiomePanelUI.h"

#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(BiomePanelUI, Panel, biomeImage, knowMoreBtn, mineBtn)

void BiomePanelUI::OnStart() {
    const Shared<AssetDetails> biome = AllAssetsData::instance()->GetAssetDetails(AssetIds::BIOME);
    if (biome) ImageLoadHelper::LoadImage(biome->image, biomeImage, 0, true);
    knowMoreBtn->onClick.Add([this] { KnowMore(); });
    mineBtn->onClick.Add([this] { MineBiomes(); });
}

void BiomePanelUI::KnowMore() {
    Close();
    const Web_view_urls& pages = AllAssetsData::instance()->launchData->settings.web_View_Urls;
    WebView::instance()->OpenWebView("About Biome", pages.aboutBiome);
}

void BiomePanelUI::MineBiomes() {
    Close();
    MiningPanelUi::instance()->OpenBiomeMining();
}

}  // namespace harvale
