#include "economy/barn/InventoryPanelUi.h"

#include <algorithm>

#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Lobby.h"
#include "core/ports/Tutorial.h"
#include "economy/barn/InventoryAssetCard.h"
#include "economy/barn/InventorySelectedAssetPanel.h"
#include "engine/base/ScopedFlag.h"
#include "engine/text/Numbers.h"
#include "engine/ui/ScrollView.h"
#include "hud/tours/Tours.h"
#include "server/records/Market.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using enum InventoryPanelUi::InventoryTab;

constexpr const char *tour = "InventoryOnBoarding", *healthTour = "RestoreAnimalBarnOnboarding";

struct TabContent {
    InventoryPanelUi::InventoryTab tab;
    std::vector<std::string_view> categories;
};

/// The categories of assets in each tab. `ALL` has all; `NEEDS_CARE` and `ANIMAL_SHEDS` are filled elsewhere.
const TabContent contents[] = {
    {ESSENTIALS, {AssetIds::SEED, AssetIds::CROP, AssetIds::FEED, AssetIds::EXTRACT}},
    {FARMING, {AssetIds::CROP_LAND, AssetIds::TREE, AssetIds::HAM}},
    {OTHERS, {AssetIds::NPFN, AssetIds::FUNGIBLE, AssetIds::GEM}},
};

bool BelongsTo(InventoryPanelUi::InventoryTab tab, const AssetDetails& asset) {
    for (const TabContent& content : contents) {
        if (content.tab == tab)
            return std::ranges::find(content.categories, asset.category) != content.categories.end();
    }
    return true;
}

/// True if the asset's price on its first market has risen.
bool HasRisen(const AssetDetails& asset) {
    const auto markets = LoadGameData::instance()->GetMarkets();
    const auto found = markets->find(asset.id);
    if (found == markets->end() || found->second.empty()) return false;
    if (!LoadGameData::instance()->GetTickers()->contains(found->second.front().id)) return false;
    return PriceChange::ValueOf(asset.priceChangePercentage) > 0;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(InventoryPanelUi, Panel, animalShedsTab, needsCareTab, needsCareBadge, needsCareCountTxt,
                         tabBtns, cards, selectedAssetsView, allAssetsDashboard, totalUnitsTxt, risingUnitsTxt,
                         noAssetContent, noAssetLabel, visitShopButton, inventoryTab)

RegisteredPanel InventoryPanelUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::BARN, [this] { Open(); }}};
    return entry;
}

void InventoryPanelUi::OnStart() {
    visitShopButton->onClick.Add([this] { GotoShopPanel(); });
    for (size_t tab = 0; tab < tabBtns.size(); ++tab) {
        tabBtns[tab]->onChanged.Add([this, tab](bool isOn) {
            if (isOn) SwitchTab(InventoryTab(tab));
        });
    }
    animalShedsTab->onChosen.Add([this] { LoadTab(); });
    Listen(*Tours::onStep, [this](const std::string& name, int step) {
        if (name == tour) InventoryOnboardingOverRideSorting(step);
        if (name == healthTour && step < 0) LeaveForSheds();
    });
}

bool InventoryPanelUi::OnOpening() {
    return shownFarm == FarmType::PLAYER_FARM || IsInTutorial();
}

void InventoryPanelUi::OnOpened() {
    if (isLedToTab) return;
    ShowTab(ALL);
    Tours::Open(tour);
}

void InventoryPanelUi::OnClosing() {
    Tours::Close(tour);
    Tours::Close(healthTour);
}

/// Reloads the "needs care" tab when the player returns to the game, as much may be ripe by then. Waits 1 s, so that
/// the farm is updated first.
void InventoryPanelUi::OnPause(bool isPaused) {
    if (isPaused) return;
    CallLater(1, [this] {
        if (isOpened && inventoryTab == NEEDS_CARE) LoadTab();
    });
}

void InventoryPanelUi::ShowTab(InventoryTab tab) {
    tabBtns[size_t(tab)]->SetWithoutEvent(true);
    SwitchTab(tab);
}

void InventoryPanelUi::OpenNear(const std::string& assetId) {
    const Shared<AssetDetails> asset = DetailsOf(assetId);
    const TabContent* home =
        std::ranges::find_if(contents, [&](const TabContent& content) { return BelongsTo(content.tab, *asset); });
    OpenOn(home == std::end(contents) ? ALL : home->tab);
}

void InventoryPanelUi::Choose(const std::string& assetId) {
    for (size_t place = 0; place < cards->Count(); ++place) {
        if ((*cards)[place]->GetComponent<InventoryAssetCard>()->AssetId() == assetId) ShowChosen(place);
    }
}

void InventoryPanelUi::OpenShed(int shedId) {
    animalShedsTab->Choose(shedId);
    OpenOn(ANIMAL_SHEDS);
}

/// Opens the barn at this tab, without the barn's tour.
void InventoryPanelUi::OpenOn(InventoryTab tab) {
    const ScopedFlag leading(isLedToTab);
    Open();
    if (isOpened) ShowTab(tab);
}

void InventoryPanelUi::GotoShopPanel() {
    Close();
    PanelRegistry::Open(PanelNames::SHOP);
}

// --- Tours -----------------------------------------------------------------------------------------------------------

/// Shows the tab and the page that this step of the tour explains.
void InventoryPanelUi::InventoryOnboardingOverRideSorting(int step) {
    constexpr InventoryTab tabs[] = {FARMING, ALL, ALL, NEEDS_CARE, ANIMAL_SHEDS};
    if (step < 0 || step >= int(std::size(tabs))) return;
    tabBtns[size_t(tabs[step])]->Set(true);
    InventorySelectedAssetPanel::instance()->ShowPage(step == 2);
    if (tabs[step] != ANIMAL_SHEDS) return;
    animalShedsTab->ChooseInhabited();  // the first shed is for superheroes, which new players lack
    LoadTab();
}

/// Closes the barn after the tour about weak animals, which ends by sending the player to the sheds on the farm.
void InventoryPanelUi::LeaveForSheds() {
    PanelRegistry::Close(PanelNames::SHED_FEEDING);
    if (!isOpened) return;
    lobbyPort.leaveLobby();
    Close();
}

// --- Tabs ------------------------------------------------------------------------------------------------------------

void InventoryPanelUi::SwitchTab(InventoryTab tab) {
    inventoryTab = tab;
    LoadTab();
}

void InventoryPanelUi::LoadTab() {
    allAssetsDashboard->SetActive(inventoryTab == ALL);
    animalShedsTab->object().SetActive(inventoryTab == ANIMAL_SHEDS);
    needsCareTab->object().SetActive(inventoryTab == NEEDS_CARE);
    cards->object().SetActive(inventoryTab != NEEDS_CARE);
    noAssetLabel->SetText(inventoryTab == ALL ? "No assets in your barn" : "No assets in this category");
    UpdateAllAssetsTabDashBoard();  // the badge for "needs care" shows on all tabs
    if (inventoryTab == NEEDS_CARE) return OpenNeedsCareTab();
    if (inventoryTab == ANIMAL_SHEDS) animalShedsTab->UpdateAnimalShedsTabDashBoard();
    LoadAssetCards(inventoryTab == ANIMAL_SHEDS ? animalShedsTab->Animals() : AssetsOfTab());
}

void InventoryPanelUi::OpenNeedsCareTab() {
    const NeedsCare now = NeedsCare::Find();
    if (!now.isFarmEmpty) noAssetLabel->SetText("Nobody on your farm needs you right now.");
    noAssetContent->SetActive(now.items.empty());
    visitShopButton->object().SetActive(now.isFarmEmpty);
    // The first item may be a shed, which the pane can't show: keeps the last asset there, if there was one.
    selectedAssetsView->SetActive(!now.items.empty() && InventorySelectedAssetPanel::instance()->HasAsset());
    needsCareTab->LoadAssetNeedsCare(now);
}

/// Adds new assets at the end and keeps the cards of used-up ones, so that no card changes its place.
InventoryPanelUi::Assets InventoryPanelUi::AssetsOfTab() {
    std::vector<std::string>& listed = listedAssets[size_t(inventoryTab)];
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) {
        const bool isNew = std::ranges::find(listed, asset->id) == listed.end();
        if (isNew && Truncate(asset->totalBalance) >= 1 && BelongsTo(inventoryTab, *asset)) listed.push_back(asset->id);
    }
    Assets assets;
    for (const std::string& id : listed) {
        if (const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(id)) assets.push_back(asset);
    }
    return assets;
}

void InventoryPanelUi::LoadAssetCards(const Assets& assets) {
    cards->Show<InventoryAssetCard>(
        assets, [](InventoryAssetCard& card, const Shared<AssetDetails>& asset) { card.InitAssetCard(*asset); });
    cards->GetComponent<ScrollView>()->ScrollToTop();
    noAssetContent->SetActive(assets.empty());
    visitShopButton->object().SetActive(true);
    selectedAssetsView->SetActive(!assets.empty());
    if (!assets.empty()) ShowChosen(0);
}

void InventoryPanelUi::ShowChosen(size_t place) {
    const Ref<GameObject> card = (*cards)[place];
    card->GetComponent<Toggle>()->SetWithoutEvent(true);
    card->GetComponent<InventoryAssetCard>()->ShowAssetDetails();
}

/// Updates the counts while the barn is open, as crops ripen and animals weaken.
void InventoryPanelUi::OnSecond() {
    if (isOpened) UpdateAllAssetsTabDashBoard();
}

void InventoryPanelUi::UpdateAllAssetsTabDashBoard() {
    constexpr int64_t most = 999'999'999;  // the labels have room for 9 digits
    int64_t total = 0, rising = 0;
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) {
        const int64_t units = std::clamp<int64_t>(Truncate(asset->availableBalance), 0, most);
        total += units;
        if (units > 0 && HasRisen(*asset)) rising += units;
    }
    const int needsCareCount = NeedsCare::Find().GetNeedsCareCount();
    needsCareBadge->SetActive(needsCareCount > 0);
    needsCareCountTxt->SetText(std::to_string(needsCareCount));
    totalUnitsTxt->SetText(std::to_string(std::min(total, most)));
    risingUnitsTxt->SetText(std::to_string(std::min(rising, most)));
}

}  // namespace harvale
