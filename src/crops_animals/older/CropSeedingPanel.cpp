#include "crops_animals/older/CropSeedingPanel.h"

#include "core/PanelRegistry.h"
#include "crops_animals/crops/SeedInHand.h"
#include "engine/input/Input.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Pointer.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CropSeedingPanel, Component, card, cornSeedBtn, carrotSeedBtn, cornSeedTBtn, selectedSeed)

void CropSeedingPanel::OnClaimed() {
    PanelRegistry::Add(*this, {.isOpen = [this] { return isOpen(); },
                               .close = [this] { Close(); },
                               .refusesActionPopups = true,
                               .hidesDisplay = false});
}

void CropSeedingPanel::OnStart() {
    cornSeedBtn->onClick.Add([this] { SelectSeed(CropType::cornCrop); });
    carrotSeedBtn->onClick.Add([this] { SelectSeed(CropType::carrotCrop); });
    cornSeedTBtn->onClick.Add([this] { SelectSeed(CropType::cornCropT); });
    selectedSeed->closeButton->onClick.Add([this] { ExitSeedingMode(); });
}

void CropSeedingPanel::ResetTarget() {
    const Ref<Crop> plot = Plot();
    if (!plot) return;
    if (plot->isTree || onSeedingMode || plot->GetState() != Crop::State::Empty) return plot->SelectCrop();
    ShowSeeds();
    card->ShowAt(targetAsset);
}

void CropSeedingPanel::OnSecond() {
    if (isOpen() && Plot()) ShowSeeds();
}

void CropSeedingPanel::ShowSeeds() {
    const auto offer = [land = Plot()->Info().id](const Ref<Button>& button, CropType seeds) {
        const std::string seedId = GetCropId(seeds);
        button->object().SetActive(CanGrowOn(land, seedId));
        const double amount = AllAssetsData::instance()->GetAvailableBal(seedId);
        button->object().FindDescendant("Count")->GetComponent<Text>()->SetText("x " + PlainNumberText(amount));
    };
    offer(cornSeedBtn, CropType::cornCrop);
    offer(carrotSeedBtn, CropType::carrotCrop);
    offer(cornSeedTBtn, CropType::cornCropT);
}

void CropSeedingPanel::SelectSeed(CropType seeds) {
    Close();  // first: an open card blocks the popup about missing seeds
    EnterSeedingMode(seeds);
}

void CropSeedingPanel::EnterSeedingMode(CropType seeds) {
    *seedInHand = seeds;
    onSeedingMode = true;
    selectedSeed->UpdatePanel(GetCropId(seeds));
    if (const Ref<Crop> plot = Plot()) plot->SelectCrop();
}

void CropSeedingPanel::ExitSeedingMode() {
    seedInHand->reset();
    onSeedingMode = false;
    selectedSeed->object().SetActive(false);
}

void CropSeedingPanel::OnDestroy() {
    if (onSeedingMode) seedInHand->reset();
}

/// Closes the card on Escape or a press on the farm, and ends the sowing once the player has no seeds in his hand.
void CropSeedingPanel::OnLateFrame() {
    if (onSeedingMode && !*seedInHand) ExitSeedingMode();
    if (!isOpen()) return;
    if (Pointer::IsPressedBeside() || Input::Get().ConsumeKey("Escape")) Close();
}

}  // namespace harvale
