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
    bool isVFXRunning = false;  ///< a tree goes; taps on the farm wait for it

    Ref<GameObject> Holder() const { return holder; }

    void OpenAssetOptions(Ref<DragRotHandler> object);
    /// After the object has changed: asks again what can be done to it.
    void Refresh();
    /// An open change of the object keeps its own question.
    void CloseAssetOptions();
    void Hide();

    void Deploy();   ///< one more of the same
    void Upgrade();  ///< one more unit for a structure or the superhero house

    /// Goes on with the next field or tree after a new one, as long as the player has more.
    void RecursiveDeployLandObject(const AssetInfo& placed);
    /// Trees shake first. What the server knows is asked for.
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
    std::vector<float> widths{0};  ///< for one tile, two, three...; the last one for all above

    Ref<DragRotHandler> asset;
    ObjectMenu menu;
    std::vector<Tile> tiles;
    RoutineId rising;
};

}  // namespace harvale
