#pragma once
/// The older way to sow: a card over an empty field with a button for each kind of seeds. The chosen seeds stay in the
/// player's hand, and each empty field that he taps gets some, until he puts them down.

#include "crops_animals/crops/Crop.h"
#include "crops_animals/older/SelectedSeedPanel.h"
#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class CropSeedingPanel : public SingletonMono<CropSeedingPanel> {
    HARVALE_COMPONENT(CropSeedingPanel)
public:
    Ref<GameObject> targetAsset;
    bool onSeedingMode = false;

    bool isOpen() const { return card->IsShown(); }
    /// Handles a tap on `targetAsset`: sows or harvests it, or opens the card over it.
    void ResetTarget();
    void SelectSeed(CropType seeds);
    void EnterSeedingMode(CropType seeds);
    void ExitSeedingMode();
    void Close() { card->Hide(); }

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnSecond() override;
    /// Takes the seeds out of the player's hand, or he would carry them on the next farm.
    void OnDestroy() override;

private:
    void ShowSeeds();
    Ref<Crop> Plot() const { return targetAsset ? targetAsset->GetComponent<Crop>() : Ref<Crop>(); }

    Needed<FarmCard> card;
    Needed<Button> cornSeedBtn, carrotSeedBtn, cornSeedTBtn;
    Needed<SelectedSeedPanel> selectedSeed;
};

}  // namespace harvale
