#pragma once
/// The card over a tapped producer: how much waits there, what collecting takes, and the button that sends the farmer.
/// If the player has no unit of it, the card leads to one. It opens and closes with the object's menu.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "farm/placing/FarmCard.h"
#include "production/producers/CollectCost.h"
#include "production/producers/StorageStructure.h"

namespace harvale {

class ExtractPanelOnAsset : public SingletonMono<ExtractPanelOnAsset> {
    HARVALE_COMPONENT(ExtractPanelOnAsset)
public:
    void Open(Ref<StorageStructure> tapped);
    void Close() { card->Hide(); }
    bool IsOpen() const { return card->IsShown(); }

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    enum class CollectState { Collect, Buy, Producing, Collecting };
    /// The values that the card shows. While it is open, it is only filled anew when one of them has changed.
    struct Figures {
        int units = 0, waiting = 0, capacity = 0;
        bool isCovered = false, isCollecting = false;
        bool isInBarn = false;  // the barn holds another unit to place
        bool operator==(const Figures&) const = default;
    };
    Figures Now() const;
    CollectState State() const;
    Maybe<CollectCost> Cost() const { return CollectCost::Of(structure->Info().id, structure->GetCollectedAmount()); }
    bool HasSomethingToSay() const;
    void OfferHint() const;

    void Fill();
    void FillNormalView();
    void FillCost(const CollectCost& cost);
    void Collect();

    Needed<FarmCard> card;
    Needed<GameObject> normalPanelUI, dontHavePanelUI, deployPanelUI;

    Needed<Image> availableImage, availProgressBar;
    Needed<Text> availableLableText, waterAvailableCount;
    Needed<GameObject> requirement, collectToolTip;  // the first when collecting has a cost, else the second
    Needed<Image> assetImg;
    Needed<Text> requirementLabelText, requiredAssetBalTxt;
    Needed<Image> coveredSign;
    Color avlBalColor, lowBalColor, coveredColor;
    Needed<Button> collect;

    Needed<Text> deployDescription, dontHaveDesc;
    Needed<Button> deploy, buyNow, createNow;

    Ref<StorageStructure> structure;
    Figures shown;
};

}  // namespace harvale
