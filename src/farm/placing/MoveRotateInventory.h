#pragma once
/// Arranges the farm: holds the object that the player has chosen while he moves it, turns it or sends it back.
///
/// A change stays open until the player agrees to it or goes back (see DeployConfirmationPanel.h); nothing else can be
/// chosen meanwhile.

#include <functional>

#include "engine/scene/Singletons.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/FootprintView.h"
#include "farm/placing/LayoutMode.h"

namespace harvale {

class MoveRotateInventory : public SingletonDestroy<MoveRotateInventory> {
    HARVALE_COMPONENT(MoveRotateInventory)
public:
    Ref<DragRotHandler> SelectedAssets;  ///< the held object; none when there is none
    bool actionMade = false;             ///< it stands elsewhere, and the player has not agreed yet
    LayoutMode mode = LayoutMode::None;

    /// Holds the object: it floats above its footprint. Nothing for what stands on no grid.
    void CurrentSelected(Ref<DragRotHandler> object);
    /// `None` lets the held object go where it is. What cannot be done is said and changes nothing.
    void ModeChange(LayoutMode next);

    /// To the free cells nearest to a point of the ground. The object stays where it is when the farm is full.
    void MoveToselected(Vec3 ground);
    void AskWhetherToMove();
    /// Back to where and how it stood when the player chose it; one that is new goes.
    void RollBack();
    /// Goes on at once, or after the player has agreed to lose an open change.
    void AfterDiscarding(std::function<void()> next);

protected:
    void OnLateFrame() override;

private:
    void Move();
    void Rotate();
    void AskAboutBarn();
    void Release();
    void RemoveNewObject();

    Vec3 tempPosition{0}, tempRotation{0};  // when it was chosen
    Ref<FootprintView> footprint;
};

}  // namespace harvale
