#pragma once
/// A ring around something that the player shall look at or tap, and a hand on it. It keeps to its goal when the camera
/// glides, the menu slides or the window changes.
///
///     {"use": "hud/GoalMark", "GoalMark": {"goal": "PortfolioUi.portfolioBtn"}}
///
/// Code names the goal with `ShowOn`.

#include <optional>
#include <string>

#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

namespace harvale {

/// Where the player sees `goal`, in units of that canvas element from its lower left corner; none where he doesn't.
std::optional<Rect> PlaceOn(const RectTransform& canvas, const Ref<GameObject>& goal);

class GoalMark : public Component {
    HARVALE_COMPONENT(GoalMark)
public:
    /// None: it hides. Beside the goal the hand has no ring, and points at it from the right.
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
    Needed<RectTransform> ring;  ///< only around elements of the interface
    Needed<GameObject> hand;
    float margin = 12;              // between goal and ring
    Ref<GameObject> shown, marked;  // now, and last
    std::optional<Rect> placeOfMarked;
    bool isBeside = false;
};

}  // namespace harvale
