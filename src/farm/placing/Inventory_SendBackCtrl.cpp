#include "farm/placing/Inventory_SendBackCtrl.h"

#include "core/ports/Producers.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/Units.h"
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
            return !producersPort.hasUnitsToCollect(object.object());
        case AssetType::House:
            return superheroHousePort.canDowngradeHouse();
        default:
            return true;
    }
}

void Inventory_SendBackCtrl::SendAssetBackToInventory(Ref<DragRotHandler> object) {
    const AssetInfo& info = object->Info();
    if (info.type == AssetType::storageStructure || info.type == AssetType::House) {
        UnitRemover(info.type)(info);
        return;
    }
    AssetOptionsUi::instance()->RemoveWithEffect(object);
}

}  // namespace harvale
