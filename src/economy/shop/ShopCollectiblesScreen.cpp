#include "economy/shop/ShopCollectiblesScreen.h"

#include "economy/shop/SearchResultAssetCard.h"
#include "economy/shop/ShopAssetCard.h"
#include "engine/ui/ScrollView.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// Returns the position of the toggle that is on, as a value of the enum; `before` if all are off.
template <class T>
T ChosenOf(const std::vector<Ref<Toggle>>& toggles, T before) {
    const auto chosen = std::ranges::find_if(toggles, [](const Ref<Toggle>& toggle) { return toggle->IsOn(); });
    return chosen == toggles.end() ? before : T(chosen - toggles.begin());
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ShopCollectiblesScreen, Component, allCollectiblesContentHolder, filterBtn, sortToggles,
                         categoryToggles, applyFilterBtn, clearFilterBtn, searchField, clearSearchBtn, searchResults,
                         searchResultsContent)

void ShopCollectiblesScreen::OnStart() {
    applyFilterBtn->onClick.Add([this] { ApplyFilters(); });
    clearFilterBtn->onClick.Add([this] { ClearFilters(); });
    searchField->onChanged.Add([this](const std::string& text) { SearchValueChanged(text); });
    clearSearchBtn->onClick.Add([this] { ClearSearch(); });
}

/// Shows everything when a filter matches nothing.
void ShopCollectiblesScreen::SetupAllCollectiblesScreen() {
    if (isFiltered) allCollectiblesList = FilteredAssets(filterCategoryType, filterSortType);
    if (!isFiltered || allCollectiblesList.empty()) allCollectiblesList = AllAssetsData::instance()->allAssets;
    ShowCards();
}

void ShopCollectiblesScreen::ShowCards() {
    allCollectiblesContentHolder->GetComponent<ToggleGroup>()->SetAllOff();
    allCollectiblesContentHolder->Show<ShopAssetCard>(
        allCollectiblesList, [](ShopAssetCard& card, const Shared<AssetDetails>& asset) { card.InitAssetCard(asset); });
    allCollectiblesContentHolder->GetComponent<ScrollView>()->ScrollToTop();
}

void ShopCollectiblesScreen::Reset() {
    allCollectiblesContentHolder->GetComponent<ToggleGroup>()->SetAllOff();
    filterBtn->Set(false);
}

// --- Filters ---------------------------------------------------------------------------------------------------------

void ShopCollectiblesScreen::ApplyFilters() {
    filterBtn->Set(false);
    filterSortType = ChosenOf(sortToggles, filterSortType);
    filterCategoryType = ChosenOf(categoryToggles, filterCategoryType);
    isFiltered = true;
    allCollectiblesList = FilteredAssets(filterCategoryType, filterSortType);
    ShowCards();
}

/// Resets only the toggles: the list changes once the player applies them.
void ShopCollectiblesScreen::ClearFilters() {
    sortToggles.front()->Set(true);
    categoryToggles.front()->Set(true);
}

// --- Search ----------------------------------------------------------------------------------------------------------

void ShopCollectiblesScreen::SearchValueChanged(const std::string& searchValue) {
    searchResults->SetActive(!searchValue.empty());
    if (searchValue.empty()) return;
    searchResultsContent->Show<SearchResultAssetCard>(
        FindAssets(searchValue),
        [](SearchResultAssetCard& row, const Shared<AssetDetails>& asset) { row.InitAssetCard(*asset); });
    searchResultsContent->GetComponent<ScrollView>()->ScrollToTop();
}

}  // namespace harvale
