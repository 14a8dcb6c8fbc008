#include "farm/placing/TapActions.h"

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "farm/placing/Feedback.h"
#include "farm/placing/GrazingAreaInfoPanel.h"
#include "farm/scenery/TractorManager.h"
#include "session/AssetIds.h"
#include "session/AssetInfo.h"

namespace harvale {
namespace {

struct SoundOf {
    std::string_view assetId, sound;
};

constexpr SoundOf sounds[] = {
    {AssetIds::COW_SHED, "cow"},
    {AssetIds::HEN_SHED, "hen"},
    {AssetIds::HORSE_SHED, "horse"},
    {AssetIds::GOAT_SHED, "goat"},
    {AssetIds::PIG_SHED, "pig"},
    {AssetIds::HOUSE, "superhero"},
    {AssetIds::SOLAR_PANEL_100W, "solarpanel"},
    {AssetIds::WIND_TURBINE_1KW, "turbine"},
    {AssetIds::SMALL_WELL, "well"},
    {AssetIds::WELL_LEVEL_1, "well"},
    {AssetIds::LAKE, "lake"},
};

void PlaySoundOf(GameObject& tapped) {
    const std::string& id = tapped.GetComponent<PlacedAsset>()->info.id;
    for (const SoundOf& row : sounds) {
        if (row.assetId == id) Feedback::PlaySound(std::string(row.sound), 0.7F);
    }
}

void TellAboutTractor(GameObject&) {
    if (TractorManager::IsTractorAvailable())
        PopupPanel::ShowToast("YOU OWNED A TRACTOR", PopupMessageType::SUCCESS);
    else
        PopupPanel::ShowToast("No Tractor in your farm. You can win one from seasonal tractor event.");
}

bool Answers(AssetType type) {
    switch (type) {
        case AssetType::Kitchen:
        case AssetType::SpinWheel:
        case AssetType::Tractor:
        case AssetType::MysteryBox:
            return shownFarm == FarmType::PLAYER_FARM;
        case AssetType::tutorialStand:
            return shownFarm != FarmType::ROSE_FARM;
        default:
            return true;
    }
}

}  // namespace

TapActions::TapActions() {
    for (const AssetType type : {AssetType::AnimalShelter, AssetType::House, AssetType::storageStructure}) {
        Add(type, PlaySoundOf);
    }
    Add(AssetType::GrazingHouse, [](GameObject&) { GrazingAreaInfoPanel::instance()->EnableGrazingAreaInfoPanel(); });
    Add(AssetType::Tractor, TellAboutTractor);
}

void TapActions::Run(GameObject& tapped) const {
    const AssetType type = tapped.GetComponent<PlacedAsset>()->info.type;
    if (!Answers(type)) return;
    const auto [first, last] = actions.equal_range(type);
    for (auto action = first; action != last; ++action) action->second(tapped);
}

}  // namespace harvale
