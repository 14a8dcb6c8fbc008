#pragma once
/// The card over a tapped field or tree: how its crop stands, the tools for what comes next, and where to get what is
/// missing.

#include "crops_animals/crops/CropDetailedSeedBuyObj.h"
#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class CropDetailedPanel : public SingletonMono<CropDetailedPanel> {
    HARVALE_COMPONENT(CropDetailedPanel)
public:
    /// Opens the card over a plot. While the farmer works there, it only opens when he is done, if the tray is still
    /// open.
    void Open(Ref<Crop> plot);
    void Close();
    /// Shows how the tools are used.
    void ShowHowTo();
    /// Taps every field on which nothing grows. For scene files.
    void SelectAllCrops();
    bool IsOpen() const { return card->IsShown(); }
    Ref<Crop> Plot() const { return plot; }

protected:
    void OnLateFrame() override;

private:
    void Fill();
    void FillHarvest();
    Ref<DragObject> FirstTool() const;
    void FillTools();
    std::string Sentence() const;
    bool IsMissing(const Ref<DragObject>& tool) const;
    unsigned Needs() const;
    std::vector<const CropTool*> WhatIsMissing() const;
    void ShowRemainingTime();
    bool IsWanted() const;
    void FollowFarmer();

    Needed<FarmCard> card;
    Needed<Text> descriptionText;
    Needed<GameObject> harvestDescObj, timeLeftObj;
    Needed<Text> harvestingDescriptionText, harvestCropCount, timeLeft;
    Needed<Image> harvestingDescImage, timeProgressBar;
    std::vector<Ref<DragObject>> tools;
    std::vector<Ref<CropDetailedSeedBuyObj>> buyObjs;

    Ref<Crop> plot;
    bool isFarmerAwaited = false;
    Crop::State shownState = Crop::State::Empty;
    unsigned shownNeeds = 0;  // a bit for each tool of which too little is left
    double shownSeconds = 0;
};

}  // namespace harvale
