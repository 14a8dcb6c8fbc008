#pragma once
/// A card that points at an object of the farm and follows it. It stands above the object, or beside it when it is high
/// (see CardPlace.h) or there is no room above, and never leaves the screen.
///
/// Scene files build on the template `farm/placing/FarmCard`: the card is as high as its content, and has a head when
/// the scene switches "Head" on.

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
    Ref<GameObject> Target() const { return target; }
    static bool IsAnyShown() { return bool(Shown()); }
    /// The `holder` of the open card; null when no card is open.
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
    float offsetHeight = 0.4F;      ///< gap above the object's top, in world units
    Vec4 margin{32, 256, 32, 136};  ///< left, bottom, right, top: kept free, for the tray and hints too
    Ref<GameObject> target;
    bool isShown = false;
    bool isAwaited = false;   // waits until another card has faded out
    bool isPassedOn = false;  // moves from one object to the next without closing
    int64_t awaitedSince = 0;
    Vec2 place{0}, wayLeft{0};  // place of the card's corner, and the way that it still glides
    bool isLeft = false;        // stands to the left of the object
    bool isBeside = false;      // stands beside the object, as there is no room above
};

}  // namespace harvale
