#include "economy/assets/WalletAssets.h"

#include <algorithm>

#include "engine/ui/ScrollView.h"

namespace harvale {
namespace {

struct Choice {
    const char* name;
    void (MyFundsData::*choose)();
};

/// In the order of `MyFundsData::FilterType`.
constexpr Choice filters[] = {
    {"All assets", &MyFundsData::FilterAll},  {"Lands", &MyFundsData::FilterLands},
    {"Animals", &MyFundsData::FilterAnimals}, {"Superheros", &MyFundsData::FilterSuperHeros},
    {"Babies", &MyFundsData::FilterShBabies}, {"Utility", &MyFundsData::FilterUtility},
    {"Others", &MyFundsData::FilterOthers},
};

/// In the order of `MyFundsData::SortType`.
constexpr Choice sorts[] = {
    {"Sort by id", &MyFundsData::ChangeAssetSort},
    {"Sort by total", &MyFundsData::ChangeTotalSort},
    {"Sort by available", &MyFundsData::ChangeAvailableSort},
    {"Sort by locked", &MyFundsData::ChangeLockedSort},
    {"Sort by value", &MyFundsData::ChangeTrxValueSort},
};

template <size_t Count>
std::vector<std::string> NamesOf(const Choice (&choices)[Count]) {
    std::vector<std::string> names;
    for (const Choice& choice : choices) names.emplace_back(choice.name);
    return names;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(WalletAssets, Component, filterDropdown, sortDropdown, orderBtn, orderSign, hideLowBalances,
                         assetRows)

void WalletAssets::OnCreate() {
    filterDropdown->SetOptions(NamesOf(filters));
    sortDropdown->SetOptions(NamesOf(sorts));
    filterDropdown->onChanged.Add([this](int place) { Arrange(filters[place].choose); });
    sortDropdown->onChanged.Add([this](int place) { Arrange(sorts[place].choose); });
    orderBtn->onClick.Add([this] {
        MyFundsData::instance()->ChangeSortOrder();
        Arrange(&MyFundsData::ArrangeBySortOrder);
    });
    hideLowBalances->onChanged.Add([this](bool isOn) {
        MyFundsData::instance()->HideLowBalances(isOn);
        LoadMyAssets();
    });
    Listen(MyFundsData::instance()->onRowChanged, [this](const MyFundsAssetData& row) { UpdateAssetData(row); });
}

void WalletAssets::OnEnable() {
    const Ref<MyFundsData> funds = MyFundsData::instance();
    filterDropdown->SetWithoutEvent(int(funds->filterType));
    sortDropdown->SetWithoutEvent(int(funds->sortType));
    hideLowBalances->SetWithoutEvent(funds->isHideLowBalance);
    Arrange(filters[int(funds->filterType)].choose);
}

void WalletAssets::Arrange(Arrangement arrangement) {
    ((*MyFundsData::instance()).*arrangement)();
    LoadMyAssets();
}

void WalletAssets::LoadMyAssets() {
    const Ref<MyFundsData> funds = MyFundsData::instance();
    orderSign->SetIcon(funds->sortOrder == MyFundsData::SortOrder::ASSENDING ? "up" : "down");
    walletAssetItems.clear();
    assetRows->Show<WalletAssetItem>(funds->GetMyFundsAssetDataList(),
                                     [this](WalletAssetItem& row, const MyFundsData::Row& asset) {
                                         row.Show(*asset);
                                         walletAssetItems.emplace_back(&row);
                                     });
    assetRows->GetComponent<ScrollView>()->ScrollToTop();
}

void WalletAssets::UpdateAssetData(const MyFundsAssetData& asset) const {
    if (!IsObjectActive()) return;
    const auto row =
        std::ranges::find_if(walletAssetItems, [&](const auto& item) { return item->GetId() == asset.id; });
    if (row != walletAssetItems.end()) (*row)->UpdateValues(asset);
}

}  // namespace harvale
