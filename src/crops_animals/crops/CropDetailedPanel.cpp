#include "crops_animals/crops/CropDetailedPanel.h"

#include "core/ImageLoadHelper.h"
#include "crops_animals/crops/CarriedTool.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/MoveRotateInventory.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CropDetailedPanel, Component, card, descriptionText, harvestDescObj, timeLeftObj,
                         harvestingDescriptionText, harvestCropCount, timeLeft, harvestingDescImage, timeProgressBar,
                         tools)

void CropDetailedPanel::Open(Ref<Crop> next) {
    plot = next;
    using enum Crop::State;
    const Crop::State state = plot->GetState();
    if (state != Empty && state != Dry && state != Growing && state != Ripe) return Close();
    Fill();
    card->ShowAt(plot->object());
}

void CropDetailedPanel::Close() {
    card->Hide();
}

/// It comes and goes with the tray, and stays while a tool is on its way from the card to the plot.
bool CropDetailedPanel::IsWanted() const {
    if (!plot) return false;
    if (CarriedTool::instance()->IsCarried()) return true;
    return AssetOptionsUi::instance()->isOpened && MoveRotateInventory::instance()->mode == LayoutMode::None;
}

void CropDetailedPanel::OnLateFrame() {
    if (!IsOpen()) return;
    if (!IsWanted()) return Close();
    if (plot->GetState() != shownState) return Open(plot);
    if (shownState == Crop::State::Growing) ShowRemainingTime();
}

// --- What it says ----------------------------------------------------------------------------------------------------

void CropDetailedPanel::Fill() {
    shownState = plot->GetState();
    const std::string sentence = Sentence();
    descriptionText->object().SetActive(!sentence.empty());
    descriptionText->SetText(sentence);
    harvestDescObj->SetActive(plot->isGrowing);
    timeLeftObj->SetActive(shownState == Crop::State::Growing);
    if (plot->isGrowing) FillHarvest();
    for (const Ref<DragObject>& tool : tools) tool->object().SetActive(tool->Tool().FitsOn(*plot));
}

std::string CropDetailedPanel::Sentence() const {
    if (shownState == Crop::State::Empty) return "Select a seed to start";
    if (shownState == Crop::State::Dry) return plot->isTree ? "Water the Tree" : "Water the Crop Land";
    return "";
}

void CropDetailedPanel::FillHarvest() {
    const ExpectedHarvest harvest = plot->Harvested();
    harvestingDescriptionText->SetText(harvest.name);
    harvestCropCount->SetText(std::to_string(harvest.count));
    const Shared<AssetDetails> produce = AllAssetsData::instance()->GetAssetDetails(harvest.produce);
    if (produce) ImageLoadHelper::LoadImage(produce->image, harvestingDescImage, 0, true);
}

void CropDetailedPanel::ShowRemainingTime() {
    const ProgressSlider& timer = plot->Timer();
    timeProgressBar->SetFillAmount(timer.GetProgress());
    const double seconds = timer.GetRemainingTimeInSec();
    if (std::exchange(shownSeconds, seconds) != seconds) timeLeft->SetText(timer.GetRemainingTimeShort());
}

}  // namespace harvale
