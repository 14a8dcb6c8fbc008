/*
 * Holds the shop's three tabs together with the page of a single asset and the shop's tour. A tab
 * is chosen before the panel opens, and the screens are filled once it has opened. Hiding the
 * panel returns it to the trending tab, which is where a plain opening then starts. Steps of the
 * tour switch tabs and turn a card from outside the player's control.
 */
#include "economy/shop/ShopPanelUi.h"

#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "engine/host/Services.h"
#include "hud/tours/Tours.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

constexpr const char* shopTour = "ShopOnboardingUi";

}  // namespace

HARVALE_DEFINE_COMPONENT(ShopPanelUi, Panel, trendingBtn, packsBtn, allCollectiblesBtn, trendingScreen, packsScreen,
                         collectiblesScreen, collectiblesTools, assetScreen, assetScreenBackBtn)

RegisteredPanel ShopPanelUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    // Each code is bound to one way of opening: the first keeps the tab that is selected, the
    // second switches to the packs.
    entry.codes = {{BillboardPanelCodeConst::SHOP, [this] { Open(); }},
                   {BillboardPanelCodeConst::SHOP_PACKS, [this] { OpenPacksPanel(); }}};
    return entry;
}

void ShopPanelUi::OnStart() {
    assetScreenBackBtn->onClick.Add([this] { CloseAssetScreen(); });
    allCollectiblesBtn->onChanged.Add([this](bool isOn) { collectiblesTools->SetActive(isOn); });
    Listen(*Tours::onStep, [this](const std::string& name, int step) {
        // The event reports steps of tours by name, so those of other tours are passed over.
        if (name == shopTour) ShopOnboardingOverRideSorting(step);
    });
}

bool ShopPanelUi::OnOpening() {
    if (Services::Options().platform != PlatformKind::Android) return true;
    const Settings& settings = AllAssetsData::instance()->launchData->settings;
    WebView::instance()->OpenWebView("Harvale", settings.web_View_Urls.store);
    return false;
}

void ShopPanelUi::OpenOn(const Ref<Toggle>& tab) {
    tab->Set(true);
    Open();
}

void ShopPanelUi::OnOpened() {
    // The lists are filled anew at each opening, and before the tour starts, because its steps
    // turn a card that SetupTrendingScreen creates.
    trendingScreen->SetupTrendingScreen();
    packsScreen->LoadPackages();
    collectiblesScreen->SetupAllCollectiblesScreen();
    Tours::Open(shopTour);
}

void ShopPanelUi::OnClosing() {
    Tours::Close(shopTour);
}

void ShopPanelUi::OnHidden() {
    // The packs screen needs no reset here: LoadPackages scrolls to the start and selects the
    // first pack whenever there are packs.
    trendingScreen->Reset();
    collectiblesScreen->Reset();
    trendingBtn->Set(true);
    CloseAssetScreen();
}

/// Shows the tab that this step of the tour explains, and turns one card over where the tour explains its back.
void ShopPanelUi::ShopOnboardingOverRideSorting(int step) {
    constexpr int back = 2, packs = 4, collectibles = 5;
    const bool hasEnded = step < 0;
    // Step 4 selects the packs, step 5 the collectibles, and other steps from 0 up the trending
    // tab. A negative step ends the tour and leaves the tab as it is, but still closes the asset
    // page and turns the card to its front.
    if (!hasEnded) (step == packs ? packsBtn : step == collectibles ? allCollectiblesBtn : trendingBtn)->Set(true);
    CloseAssetScreen();
    trendingScreen->TurnCard(step == back);
}

// --- One asset -------------------------------------------------------------------------------------------------------

Assets ShopPanelUi::ListOfTab() const {
    if (trendingBtn->IsOn()) return trendingScreen->List();
    return allCollectiblesBtn->IsOn() ? collectiblesScreen->List() : Assets();
}

void ShopPanelUi::OpenAssetScreen(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    // An id that the catalogue doesn't know changes nothing on the screen.
    if (!asset) return;
    assetScreen->object().SetActive(true);
    collectiblesScreen->ClearSearch();
    // The page gets the list of the tab that is on, in that tab's present order. This method
    // neither opens the panel nor switches tabs.
    assetScreen->SetupAssetScreen(asset, ListOfTab());
}

void ShopPanelUi::CloseAssetScreen() {
    assetScreen->object().SetActive(false);
}

}  // namespace harvale
