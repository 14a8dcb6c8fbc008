#pragma once
/// A card that points at an object of the farm and follows it. It stands above the object, or beside it when it is high
/// (see CardPlace.h) or there is no room above, and never leaves the screen.
///
/// Scenes build on `farm/placing/FarmCard`: it is as high as its content, and has a head when the scene switches "Head"
/// on.

#include "core/PanelAnimator.h"
#include "engine/ui/Canvas.h"
#include "farm/placing/CardPlace.h"

namespace harvale {

class FarmCard : public Component {
    HARVALE_COMPONENT(FarmCard)
public:
    using ListedAs = FarmCard;

    void ShowAt(Ref<GameObject> target);
    void Hide();
    bool IsShown() const { return isShown; }
    /// What it points at.
    Ref<GameObject> Target() const { return target; }
    /// Some card is open on the farm.
    static bool IsAnyShown() { return bool(Shown()); }
    /// The box of the open card; none when there is none.
    static Ref<GameObject> Shown();

protected:
    void OnLateFrame() override;

private:
    bool CanBeSeen() const;
    bool HasRoom(bool isNew) const;
    void Follow();
    std::optional<CardTarget> SeeTarget(Vec3 wayOfCamera = Vec3(0)) const;
    Rect FreeArea() const;
    void GlideTo(Vec2 next, bool isElsewhere);
    void StandAt(const CardPlace& place);

    Needed<GameObject> holder;
    Needed<PanelAnimator> animator;
    Needed<RectTransform> tail;
    Ref<GameObject> head;
    float offsetHeight = 0.4F;      ///< above the object's top, in the world
    Vec4 margin{32, 256, 32, 136};  ///< left, bottom, right, top: kept free, for the tray and hints too
    Ref<GameObject> target;
    bool isShown = false;
    bool isAwaited = false;   // until another one has gone
    bool isPassedOn = false;  // from one object to the next, and still where it was
    int64_t awaitedSince = 0;
    Vec2 place{0}, wayLeft{0};  // of its corner, and how far that is from where it belongs
    bool isLeft = false;        // of its object
    bool isBeside = false;      // for want of room above
};

}  // namespace harvale
