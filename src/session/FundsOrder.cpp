// The order in which the wallet shows the funds, and what it leaves out.

#include "engine/text/Text.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

using Row = MyFundsData::Row;
using FilterType = MyFundsData::FilterType;
using SortType = MyFundsData::SortType;

bool IsIn(const MyFundsData::AssetIdList& list, const Row& row) {
    return std::find(list.begin(), list.end(), row->id) != list.end();
}

bool IsOf(FilterType type, const Row& row) {
    using F = MyFundsData;
    switch (type) {
        case FilterType::ALL:
            return true;
        case FilterType::LANDS:
            return IsIn(F::landsTrees, row);
        case FilterType::ANIMALS:
            return IsIn(F::normalAnimals, row) || IsIn(F::gcAnimals, row);
        case FilterType::SUPERHEROS:
            return IsIn(F::superHeros, row);
        case FilterType::SHBABIES:
            return IsIn(F::shBabies, row);
        case FilterType::UTILITY:
            return IsIn(F::utilityAssets, row);
        case FilterType::OTHERS:
            return IsIn(F::otherAssets, row);
    }
    return false;
}

double Total(const Row& row) {
    return row->balance + row->locked;
}

double AmountOf(SortType type, const Row& row) {
    if (type == SortType::TOTAL) return Total(row);
    if (type == SortType::AVAILABLE) return row->balance;
    return type == SortType::LOCKED ? row->locked : row->value;
}

bool ComesBefore(SortType type, const Row& a, const Row& b) {
    if (type == SortType::ASSET) return CompareIgnoreCase(a->id, b->id) < 0;
    return AmountOf(type, a) < AmountOf(type, b);
}

}  // namespace

void MyFundsData::ChangeSort(SortType type) {
    if (sortType == type)
        ChangeSortOrder();
    else
        sortOrder = SortOrder::DESCENDING;
    sortType = type;
    ArrangeBySortOrder();
}

void MyFundsData::ChangeToGridViewSort() {
    sortType = SortType::TRXVALUE;
    sortOrder = SortOrder::DESCENDING;
    ArrangeBySortOrder();
}

void MyFundsData::ChangeSortOrder() {
    sortOrder = sortOrder == SortOrder::ASSENDING ? SortOrder::DESCENDING : SortOrder::ASSENDING;
}

/// Sorts the rows. Rows with equal values keep their order.
void MyFundsData::ArrangeBySortOrder() {
    std::stable_sort(fundsListToDisplay.begin(), fundsListToDisplay.end(), [this](const Row& a, const Row& b) {
        return sortOrder == SortOrder::ASSENDING ? ComesBefore(sortType, a, b) : ComesBefore(sortType, b, a);
    });
}

void MyFundsData::Filter(FilterType type) {
    filterType = type;
    ShowFiltered();
}

void MyFundsData::HideLowBalances(bool isHide) {
    isHideLowBalance = isHide;
    ShowFiltered();
}

void MyFundsData::ShowFiltered() {
    fundsListToDisplay.clear();
    std::copy_if(myFundsAssetDataList.begin(), myFundsAssetDataList.end(), std::back_inserter(fundsListToDisplay),
                 [this](const Row& row) { return IsOf(filterType, row) && (!isHideLowBalance || Total(row) > 0); });
    ArrangeBySortOrder();
}

}  // namespace harvale
