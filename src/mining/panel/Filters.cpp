// Filters the panel's cards by kind and by name. Both filters are reset when the player changes the page.

#include "engine/text/Text.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

using FilterType = MiningPanelUi::FilterType;
using Kind = RunningMining::Kind;

bool IsOfKind(const HvxMineCard& card, FilterType kind) {
    return (kind == FilterType::GOOD) == (card.hvxMineType == HvxMineCard::HvxMineType::v2);
}

bool IsOfKind(const AssetMineCard& card, FilterType kind) {
    switch (kind) {
        case FilterType::ASSET:
            return !card.isProAsset && !card.isSh && !card.isSeed;
        case FilterType::PRO_ASSET:
            return card.isProAsset && !card.isSh && !card.isBiome;
        case FilterType::SH:
            return card.isSh;
        case FilterType::BIOME:
            return card.isBiome;
        case FilterType::SEEDS:
            return card.isSeed;
        default:
            return false;
    }
}

bool IsSuperhero(const std::string& assetId) {
    const std::vector<Asset> heroes = AllAssetsData::instance()->GetShAssetList();
    return std::ranges::any_of(heroes, [&](const Asset& hero) { return hero.id == assetId; });
}

bool IsOfKind(const ActiveMineCard& card, FilterType kind) {
    const bool isPro = card.mining.kind == Kind::PRO_ASSET_MINE;
    const bool isBiome = card.assetId == AssetIds::BIOME;
    switch (kind) {
        case FilterType::EXTRACT:
            return card.mining.kind == Kind::V1_HVX_MINE;
        case FilterType::GOOD:
            return card.mining.kind == Kind::V2_HVX_MINE;
        case FilterType::ASSET:
            return card.mining.kind == Kind::ASSET_MINE && !card.isSeed;
        case FilterType::PRO_ASSET:
            return isPro && !isBiome && !IsSuperhero(card.assetId);
        case FilterType::SH:
            return isPro && IsSuperhero(card.assetId);
        case FilterType::BIOME:
            return isBiome;
        case FilterType::SEEDS:
            return card.isSeed;
        default:
            return false;
    }
}

template <class Card>
bool Matches(const Card& card, const std::string& keyword) {
    return ToLower(card.assetName).find(keyword) != std::string::npos ||
           ToLower(card.assetId).find(keyword) != std::string::npos;
}

}  // namespace

void MiningPanelUi::BindFilters() {
    filterBtn->onChanged.Add([this](bool) {
        UpdateFilterOptions();
        ShowFilterRow();
    });
    searchBtn->onChanged.Add([this](bool) {
        searchField->SetText("");
        ShowFilterRow();
    });
    for (const Ref<Toggle>& kind : filterBtns) {
        kind->onChanged.Add([this](bool isOn) {
            if (isOn) UpdateFilter();
        });
    }
    searchField->onChanged.Add([this](const std::string& text) {
        searchKeyword = ToLower(text);
        UpdateFilter();
    });
    searchClearBtn->onClick.Add([this] { searchField->SetText(""); });
}

void MiningPanelUi::ResetFilters() {
    searchBtn->Set(false);
    filterBtn->Set(false);
}

/// Shows the filters that fit the page, and selects the first.
void MiningPanelUi::UpdateFilterOptions() {
    const bool hasHvx = tab == Tab::HVX || tab == Tab::ACTIVE, hasAssets = tab == Tab::ASSETS || tab == Tab::ACTIVE;
    for (size_t i = 0; i < filterBtns.size(); ++i) {
        const bool isHvx = FilterType(i + 1) <= FilterType::GOOD;
        filterBtns[i]->object().SetActive(isHvx ? hasHvx : hasAssets);
    }
    filterBtns[size_t(hasHvx ? FilterType::EXTRACT : FilterType::ASSET) - 1]->SetWithoutEvent(true);
}

void MiningPanelUi::ShowFilterRow() {
    titles->SetActive(!filterBtn->IsOn() && !searchBtn->IsOn());
    UpdateFilter();
}

void MiningPanelUi::UpdateFilter() {
    const auto chosen = std::ranges::find_if(filterBtns, [](const Ref<Toggle>& kind) { return kind->IsOn(); });
    const bool isFiltered = filterBtn->IsOn() && chosen != filterBtns.end();
    filterType = isFiltered ? FilterType(chosen - filterBtns.begin() + 1) : FilterType::NONE;
    const size_t count = tab == Tab::HVX      ? FilterCards(hvxMineables->Cards())
                         : tab == Tab::ASSETS ? FilterCards(assetMineables->Cards())
                                              : FilterCards(activeMiningView->Cards());
    const bool hasFoundNothing = count == 0 && (isFiltered || !searchKeyword.empty());
    for (const Ref<GameObject>& message : noSearchFoundMsgs) message->SetActive(hasFoundNothing);
    activeMiningView->ShowWhetherEmpty(hasFoundNothing);
}

/// Returns how many cards still show.
template <class Card>
size_t MiningPanelUi::FilterCards(const std::vector<Ref<Card>>& cards) const {
    size_t count = 0;
    for (const Ref<Card>& card : cards) {
        const bool isShown =
            (filterType == FilterType::NONE || IsOfKind(*card, filterType)) && Matches(*card, searchKeyword);
        card->object().SetActive(isShown);
        count += isShown;
    }
    return count;
}

}  // namespace harvale
