#pragma once
/// Takes objects from the farm back into the barn.

#include "farm/placing/DragRotHandler.h"

namespace harvale {

class Inventory_SendBackCtrl {
public:
    /// False while something grows on it, waits in it or lives in it. Sheds always stay.
    static bool IsAssetFree(const DragRotHandler& object);
    /// Structures and the superhero house give up one unit and stay; everything else goes.
    static void SendAssetBackToInventory(Ref<DragRotHandler> object);
};

}  // namespace harvale
