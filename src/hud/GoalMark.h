#pragma once
/// Marks something that the player shall look at or tap, with a ring around it and a hand on it. They follow this goal
/// when the camera or a menu moves, or the window changes.
///
///     {"use": "hud/GoalMark", "GoalMark": {"goal": "PortfolioUi.portfolioBtn"}}
///
/// In code, `ShowOn` sets the goal.

#include <optional>
#include <string>

#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

namespace harvale {

/// Returns where the player sees `goal`, in units of `canvas`, counted from its lower left corner. None while the goal
/// is hidden.
std::optional<Rect> PlaceOn(const RectTransform& canvas, const Ref<GameObject>& goal);

class GoalMark : public Component {
    HARVALE_COMPONENT(GoalMark)
public:
    /// Sets the goal; null hides the marks. With `isBesideIt`, the hand points at the goal from the right, and there is
    /// no ring.
    void ShowOn(const Ref<GameObject>& next, bool isBesideIt = false) {
        shown = next;
        isBeside = isBesideIt;
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

private:
    void PutHand(Vec2 tip, float turn);
    void FadeOnlyOverGoal(const std::optional<Rect>& place);

    std::string goal;            ///< address of an element that the scene always has
    Needed<RectTransform> ring;  ///< shows only around elements of the interface
    Needed<GameObject> hand;
    float margin = 12;              // distance between goal and ring
    Ref<GameObject> shown, marked;  // the present goal, and the last visible one
    std::optional<Rect> placeOfMarked;
    bool isBeside = false;
};

}  // namespace harvale
