#include "farm/placing/LayoutMode.h"

#include "core/ports/ShownFarm.h"
#include "core/ports/SuperheroHouse.h"
#include "farm/placing/Inventory_SendBackCtrl.h"

namespace harvale {
namespace {

bool IsCropLand(const DragRotHandler& object) {
    return object.object().tag() == "farmland";
}

std::string WhyNotMove(const DragRotHandler& object) {
    if (object.Info().type == AssetType::House) return "Sorry, your house cannot be moved around the farm.";
    return object.CanBeMoved() ? "" : object.Info().name + " can\u2019t be moved.";
}

std::string WhyNotRotate(const DragRotHandler& object) {
    if (IsCropLand(object)) return "Hey, your cropland cannot be rotated.";
    if (object.Info().type == AssetType::Crop) return "Hey, your Trees cannot be rotated.";
    const bool canRotate = object.Saving()->IsRemembered() && object.Info().type != AssetType::storageStructure;
    return canRotate ? "" : object.Info().name + " can\u2019t be rotated.";
}

std::string WhyNotBackToBarn(const DragRotHandler& object) {
    if (Inventory_SendBackCtrl::IsAssetFree(object)) return "";
    if (IsCropLand(object)) return "Hey, crops cannot be sent back to the inventory while growing is in progress.";
    switch (object.Info().type) {
        case AssetType::House:
            return superheroHousePort.superheroHouseLevel() < 1
                       ? "Buddy, a Level 0 house cannot be downgraded."
                       : "Free up occupied rooms to send your superhero house back to inventory.";
        case AssetType::AnimalShelter:
            return "Your animal shed cannot be sent back to inventory.";
        case AssetType::Crop:
            return "Sorry, your trees are growing, it can\u2019t be sent back to the inventory now";
        default:
            return object.Info().name + " is in progress, it can\u2019t be sent back to inventory now";
    }
}

}  // namespace

bool CanBeArranged(const DragRotHandler& object) {
    switch (object.Info().type) {
        case AssetType::Crop:
        case AssetType::AnimalShelter:
        case AssetType::decor:
        case AssetType::storageStructure:
        case AssetType::House:
            return shownFarm != FarmType::COPLAYER_FARM && object.Footprint();
        default:
            return false;
    }
}

std::string WhyNot(LayoutMode mode, const DragRotHandler& object) {
    switch (mode) {
        case LayoutMode::Move:
            return WhyNotMove(object);
        case LayoutMode::Rotate:
            return WhyNotRotate(object);
        case LayoutMode::BackToBarn:
            return WhyNotBackToBarn(object);
        default:
            return "";
    }
}

}  // namespace harvale
