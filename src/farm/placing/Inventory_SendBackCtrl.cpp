#include "farm/placing/Inventory_SendBackCtrl.h"

#include "farm/FarmPorts.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/scene/RestoredCrop.h"

namespace harvale {

bool Inventory_SendBackCtrl::IsAssetFree(const DragRotHandler& object) {
    switch (object.Info().type) {
        case AssetType::Crop: {
            const Ref<RestoredCrop> crop = object.GetComponent<RestoredCrop>();
            return !crop || !crop->isActivated;
        }
        case AssetType::AnimalShelter:
            return false;
        case AssetType::storageStructure:
            return !farmScenePorts->hasUnitsToCollect(object.object());
        case AssetType::House:
            return farmScenePorts->canDowngradeHouse();
        default:
            return true;
    }
}

void Inventory_SendBackCtrl::SendAssetBackToInventory(Ref<DragRotHandler> object) {
    const AssetInfo& info = object->Info();
    if (info.type == AssetType::storageStructure || info.type == AssetType::House) {
        if (farmScenePorts->takeUnitBack) farmScenePorts->takeUnitBack(info);
        return;
    }
    AssetOptionsUi::instance()->RemoveWithEffect(object);
}

}  // namespace harvale
