#pragma once
/// Takes objects from the farm back into the barn: one by one, or in a mode that puts a button over each one that may
/// go. The mode ends with a tap on anything else.

#include <vector>

#include "engine/scene/Singletons.h"
#include "farm/placing/DragRotHandler.h"

namespace harvale {

class Inventory_SendBackCtrl : public SingletonDestroy<Inventory_SendBackCtrl> {
    HARVALE_COMPONENT(Inventory_SendBackCtrl)
public:
    /// True when the object can go to the barn: nothing grows on it, waits in it or lives in it. Always false for
    /// sheds, and for a superhero house of level 0.
    static bool IsAssetFree(const DragRotHandler& object);
    /// Structures and the superhero house give up one unit and stay; everything else goes.
    static void SendAssetBackToInventory(Ref<DragRotHandler> object);

    void EnterSendBackMode();
    void ExitSendBackMode();

protected:
    void OnLateFrame() override;

private:
    void ShowButton(const Ref<DragRotHandler>& object);
    Ref<GameObject> GetPooledButton();

    bool onSendBackMode = false;
    bool canExitSendBackMode = false;      // the finger that has started the mode is up
    std::vector<Ref<GameObject>> buttons;  // hidden ones are used again
};

}  // namespace harvale
