#pragma once
/// The shop's packs, and what is in the chosen one.

#include "core/widgets/CardList.h"
#include "economy/shop/CardRow.h"
#include "economy/shop/ShopPackCard.h"

namespace harvale {

class ShopPacksScreen : public Component {
    HARVALE_COMPONENT(ShopPacksScreen)
public:
    void LoadPackages();
    /// Shows the pack in the pane.
    void ShowPack(const Package& pack);

protected:
    void OnStart() override;

private:
    void OpenPackPage() const;

    Needed<CardList> packsContentHolder;
    Needed<CardRow> packsRow;
    Needed<Text> packsCountTxt, discountsCountTxt;
    Needed<GameObject> discountsCount;

    Needed<GameObject> packPane;
    std::vector<Ref<Image>> packImgs;
    Needed<Text> packNameTxt, packPriceTxt, packWasTxt, packDescriptionTxt;
    Needed<CardList> packTiles;
    Needed<Button> buyPackBtn;
    Package chosenPack;
};

}  // namespace harvale
