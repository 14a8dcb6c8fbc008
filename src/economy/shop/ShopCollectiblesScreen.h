#pragma once
/// The shop's page with all assets of the catalogue, with filters, sorting and a search by name.

#include "core/widgets/CardList.h"
#include "economy/shop/ShopLists.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class ShopCollectiblesScreen : public Component {
    HARVALE_COMPONENT(ShopCollectiblesScreen)
public:
    void SetupAllCollectiblesScreen();
    /// The assets as they are filtered and sorted now.
    const Assets& List() const { return allCollectiblesList; }
    /// Turns all cards to their front and hides the filters. The chosen filters and the search text stay.
    void Reset();
    void ClearSearch() { searchField->SetText(""); }

protected:
    void OnStart() override;

private:
    void ShowCards();
    void ApplyFilters();
    void ClearFilters();
    void SearchValueChanged(const std::string& searchValue);

    Needed<CardList> allCollectiblesContentHolder;
    Assets allCollectiblesList;

    Needed<Toggle> filterBtn;  ///< shows the filters while it is on
    std::vector<Ref<Toggle>> sortToggles, categoryToggles;
    Needed<Button> applyFilterBtn, clearFilterBtn;
    FilterSortType filterSortType = FilterSortType::NAME;
    FilterCategoryType filterCategoryType = FilterCategoryType::ALL;
    bool isFiltered = false;

    Needed<InputField> searchField;
    Needed<Button> clearSearchBtn;
    Needed<GameObject> searchResults;
    Needed<CardList> searchResultsContent;
};

}  // namespace harvale
