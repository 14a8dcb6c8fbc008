#pragma once
/// The menu of a tapped farm object: its name, and tiles with what can be done to it (see ObjectMenu.h).

#include "engine/scene/Singletons.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/ObjectMenu.h"
#include "farm/placing/TrayTile.h"

namespace harvale {

class AssetOptionsUi : public SingletonDestroy<AssetOptionsUi> {
    HARVALE_COMPONENT(AssetOptionsUi)
public:
    bool isOpened = false;
    bool isVFXRunning = false;  ///< a tree is being removed; taps on objects do nothing

    Ref<GameObject> Holder() const { return holder; }

    void OpenAssetOptions(Ref<DragRotHandler> object);
    /// Updates the tiles after the object has changed.
    void Refresh();
    /// Closes the menu. Also lets go of the object, unless a change of it still waits for the player's answer.
    void CloseAssetOptions();
    void Hide();

    void Deploy();   ///< places one more object of the same asset
    void Upgrade();  ///< adds a unit to a structure or the superhero house

    /// After a new field or tree, takes the next one out of the barn, as long as the player has more.
    void RecursiveDeployLandObject(const AssetInfo& placed);
    /// Destroys an object whose place was never confirmed, and sends any other back to the barn. Trees shake for a
    /// second first.
    void RemoveWithEffect(Ref<DragRotHandler> object) { StartRoutine(StartRemoveVFX(object)); }

protected:
    void OnStart() override;
    void OnLateFrame() override;
    void OnSecond() override { Refresh(); }  // the farmer may harvest the field while its menu is open

private:
    struct Tile {
        MenuTile kind;
        Ref<GameObject> holder;
        Ref<TrayTile> button;
    };
    void Show();
    void ShowTile(const Tile& tile) const;
    void Tap(MenuTile kind);
    Routine Rise();
    Routine StartRemoveVFX(Ref<DragRotHandler> object);

    Ref<GameObject> holder;
    Ref<Text> titleTxt, totalLabel, totalTxt, timeLeftText;
    Ref<GameObject> totalHolder, timeLeftHolder;
    Ref<GameObject> moveHolder, rotateHolder, deployHolder, upgradeHolder, backToBarnHolder, shedViewHolder,
        howToHolder, infoHolder;
    Ref<TrayTile> moveBtn, rotateBtn, deployBtn, upgradeBtn, backToBarnBtn, shedViewBtn, howToBtn, infoBtn;
    Ref<Button> closeBtn;
    std::vector<float> widths{0};  ///< tray width for 1 tile, 2, 3...; the last one also for more

    Ref<DragRotHandler> asset;
    ObjectMenu menu;
    std::vector<Tile> tiles;
    RoutineId rising;
};

}  // namespace harvale
