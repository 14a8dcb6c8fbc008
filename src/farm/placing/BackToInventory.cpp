#include "farm/placing/BackToInventory.h"

#include "farm/placing/Inventory_SendBackCtrl.h"
#include "farm/placing/MoveRotateInventory.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(BackToInventory, Component, (ToBarn, BackToBarnPanelClose), card)

void BackToInventory::BackToBarnPanelOpen(Ref<DragRotHandler> object) {
    targetAsset = object;
    card->ShowAt(object->object());
}

void BackToInventory::BackToBarnPanelClose() {
    targetAsset = nullptr;
    card->Hide();
}

void BackToInventory::ToBarn() {
    const Ref<DragRotHandler> leaving = targetAsset;
    if (!leaving) return;  // second tap: the object is on its way already
    MoveRotateInventory::instance()->ModeChange(LayoutMode::None);
    Inventory_SendBackCtrl::SendAssetBackToInventory(leaving);
}

}  // namespace harvale
