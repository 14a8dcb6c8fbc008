#pragma once
/// The barn's pane about the chosen asset, with buttons to place it on the farm, to buy more of it, and to send animals
/// to the meadow (`Grazing`).
///
///     InventorySelectedAssetPanel::instance()->SetAsset("at", "Apple Tree", tree->image);
///
/// Its page "About" says what the thing is, "Details" what it gives and takes.

#include "core/widgets/CardList.h"
#include "core/widgets/PriceChange.h"
#include "economy/GivesAndTakes.h"
#include "economy/PictureFact.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "session/Shared.h"

namespace harvale {

class InventorySelectedAssetPanel : public SingletonMono<InventorySelectedAssetPanel> {
    HARVALE_COMPONENT(InventorySelectedAssetPanel)
public:
    void SetAsset(const std::string& assetId, const std::string& assetName, const std::string& assetImgUrl);
    /// True once an asset has been chosen since the player entered the farm.
    bool HasAsset() const { return bool(selectedAssetDetails); }
    /// Shows the page "Details" or the page "About".
    void ShowPage(bool isDetails) { isDetails ? OpenCloneTabHolder() : OpenAboutTabHolder(); }

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    void OpenAboutTabHolder();
    void OpenCloneTabHolder();
    void ShowHead();
    void ShowFigures();
    void ShowPrice();
    void LoadAssetHealth();
    /// The lists in the pane. They have pictures, so `OnSecond` rebuilds them only if they have changed.
    struct Lists {
        Amounts gives, takes;
        std::vector<Fact> waits;  // what fields or trees of this kind wait for
        bool operator==(const Lists&) const = default;
    };
    Lists FindLists() const;
    void ShowLists(const Lists& now);
    static void ShowAmounts(const Ref<GameObject>& block, const Ref<CardList>& cards, const Amounts& amounts);
    void CheckForAlert();
    void ShowPlaceButton();
    void PrepareToPlace() const;

    Shared<AssetDetails> selectedAssetDetails;
    std::string assetId, assetName, assetImgUrl;
    Lists shown;

    Needed<GameObject> selectedAssetsView;  // the whole pane
    Needed<GameObject> aboutTabHolder, cloneTabHolder;
    Needed<Button> aboutBtn, cloneBtn;
    Needed<Image> assetGround, assetImg;
    Needed<Text> assetNameTxt, assetDescriptionTxt;  // shows only the beginning of the description
    Needed<Text> cloneNameTxt, cloneDescriptionTxt;  // shows the full description
    Needed<Text> assetValueTxt;
    Needed<Image> currencyImg;
    Needed<PriceChange> priceChange;
    Needed<GameObject> healthHolder;
    Needed<Text> healthTxt;
    Needed<Image> healthImg;
    Needed<Text> totalValue, availableValue, deployedValue;
    Needed<Text> inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel;
    Needed<GameObject> givesBlock, takesBlock, cropLandGivesTxtObject, noGivesTakesTxt;
    Needed<CardList> givesCards, takesCards, cropStatusHolder;
    Needed<GameObject> alertHolder;
    Needed<Text> alertMsgTxt;
    Needed<Button> placeBtn, buyBtn;
};

}  // namespace harvale
