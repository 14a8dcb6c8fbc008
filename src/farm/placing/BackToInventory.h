#pragma once
/// Asks whether the chosen object shall go back to the barn, and sends it there.

#include "engine/scene/Singletons.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class BackToInventory : public SingletonMono<BackToInventory> {
    HARVALE_COMPONENT(BackToInventory)
public:
    void BackToBarnPanelOpen(Ref<DragRotHandler> object);
    void BackToBarnPanelClose();
    void ToBarn();

private:
    Needed<FarmCard> card;
    Ref<DragRotHandler> targetAsset;
};

}  // namespace harvale
