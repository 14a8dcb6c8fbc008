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
    Ref<DragRotHandler> SelectedAssets;  ///< the object that the player has chosen; null for none
    bool actionMade = false;             ///< the object was moved or turned, and the player hasn't confirmed it
    LayoutMode mode = LayoutMode::None;

    /// Holds the object, which then floats above its footprint. Does nothing for objects that stand on no grid.
    void CurrentSelected(Ref<DragRotHandler> object);
    /// `None` lets go of the held object, where it is. If a mode isn't possible, only tells the player why.
    void ModeChange(LayoutMode next);

    /// Moves the held object to the free cells nearest to a point of the ground. On a full farm it stays where it is.
    void MoveToselected(Vec3 ground);
    void AskWhetherToMove();
    /// Puts the held object back to where and how it stood, or removes it if it is new.
    void RollBack();
    /// Calls `next` at once, or after the player has agreed to lose an open change.
    void AfterDiscarding(std::function<void()> next);

protected:
    void OnLateFrame() override;

private:
    void Move();
    void Rotate();
    void AskAboutBarn();
    void Release();
    void RemoveNewObject();

    Vec3 tempPosition{0}, tempRotation{0};  // place and angles of the held object when it was chosen
    Ref<FootprintView> footprint;
};

}  // namespace harvale
