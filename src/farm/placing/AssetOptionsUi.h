#pragma once
/// The menu of a tapped farm object: its name, and what can be done with it. What nobody can do yet is not offered.

#include "engine/scene/Singletons.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/TrayTile.h"

namespace harvale {

class AssetOptionsUi : public SingletonDestroy<AssetOptionsUi> {
    HARVALE_COMPONENT(AssetOptionsUi)
public:
    bool isOpened = false;
    bool isVFXRunning = false;  ///< a tree goes; taps on the farm wait for it

    void OpenAssetOptions(Ref<DragRotHandler> object);
    /// An open change of the object keeps its own question.
    void CloseAssetOptions();
    void Hide();
    /// Marks the tile of the present mode.
    void ShowMode();

    // Its tiles
    void Move();
    void Rotate();
    void BackToBarn();
    void Deploy();   ///< one more of the same
    void Upgrade();  ///< one more unit for a structure or the superhero house

    /// Goes on with the next field or tree after a new one, as long as the player has more.
    void RecursiveDeployLandObject(const AssetInfo& placed);
    /// Trees shake first. What the server knows is asked for.
    void RemoveWithEffect(Ref<DragRotHandler> object) { StartRoutine(StartRemoveVFX(object)); }

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    bool ShowAssetOptions();
    void ShowTotal();
    Routine Rise();
    Routine StartRemoveVFX(Ref<DragRotHandler> object);

    Ref<GameObject> holder;
    Ref<Text> titleTxt, totalTxt;
    Ref<GameObject> totalHolder, moveHolder, rotateHolder, deployHolder, upgradeHolder, backToBarnHolder;
    Ref<TrayTile> moveBtn, rotateBtn, backToBarnBtn;
    Ref<Button> deployBtn, upgradeBtn, closeBtn;
    Ref<DragRotHandler> asset;
    RoutineId rising;
};

}  // namespace harvale
