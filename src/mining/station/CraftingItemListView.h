#pragma once
/// The station's page of goods: a row of cards of which the middle one glows. A tap opens the good.

#include "core/widgets/CardList.h"
#include "engine/ui/ScrollView.h"
#include "hud/tours/IOnBoardingElement.h"
#include "mining/station/CraftingItemDetailsView.h"

namespace harvale {

class CraftingItemListView : public Component, public IOnBoardingElement {
    HARVALE_COMPONENT(CraftingItemListView)
public:
    Routine PrepareOnBoardingScreen() override;
    void UpdateScreen() override;
    Routine OnBoardingAction() override;

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void OnCardFocus(int place);
    Routine GoRound();
    void ShowCraftingItemDetailView(size_t place);
    void ShowCraftingItemListView();

    Needed<GameObject> listView;
    Needed<SnapScroll> scroller;
    Needed<CardList> craftItemAssetCards;
    Needed<CraftingItemDetailsView> detailsView;
    std::vector<HVXMiningGood> craftableItems;  // in the order of their cards
    bool goesRound = false;                     // the row of cards is endless already
};

}  // namespace harvale
