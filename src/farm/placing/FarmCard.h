#pragma once
/// A card that floats above an object of the farm, points at it and follows it, and never leaves the screen.

#include "core/PanelAnimator.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class FarmCard : public Component {
    HARVALE_COMPONENT(FarmCard)
public:
    void ShowAbove(Ref<GameObject> target);
    void Hide();

protected:
    void OnLateFrame() override;

private:
    void Follow();

    Needed<GameObject> holder;
    Needed<PanelAnimator> animator;
    Needed<RectTransform> tail;
    float offsetHeight = 0.4F;      ///< above the object's top, in the world
    Vec4 margin{32, 256, 32, 136};  ///< left, bottom, right, top: kept free, for the tray and hints too
    Ref<GameObject> target;
};

}  // namespace harvale
