#pragma once
/// Presses, taps and drags on interface elements, and the question whether the pointer is over one.

#include <vector>

#include "engine/input/Input.h"
#include "engine/scene/GameObject.h"

namespace harvale {

struct PointerEvent {
    Vec2 position{0};  ///< pixels from the window's lower left corner
    Vec2 pressPosition{0};
    Vec2 movement{0};  ///< since the last frame, in pixels
    Ref<GameObject> pressed;
};

/// Base of components that want the pointer events of their element or of one below it.
class PointerTarget : public Component {
public:
    static constexpr Role role = Role::PointerTarget;

    /// Also reaches the element that would take the drag when another one below it was pressed.
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Released anywhere, or taken over by a drag.
    virtual void OnPointerUp(const PointerEvent&) {}
    /// Pressed and released on the same element without a drag.
    virtual void OnTap(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    /// The mouse wheel was turned over the element; above 0 is away from the player. False passes it on to the parents.
    virtual bool OnWheel(float steps) { return false; }
    virtual bool TakesPresses() const { return true; }
    virtual bool TakesDrags() const { return false; }
};

class Pointer {
public:
    /// True when an element that takes taps lies under the mouse or the first touch, on any shown canvas with a
    /// raycaster.
    static bool IsOverInterface();
    /// All such elements at a point of the window, the front one first.
    static std::vector<Ref<GameObject>> ElementsAt(Vec2 pixels);
    static Ref<GameObject> FrontElementAt(Vec2 pixels);
    /// Whether a finger on the middle of an element would press it or what stands on it: nothing covers it.
    static bool Reaches(const GameObject& element);
    /// A press has begun in this frame and lies beside all of the interface: menus fold then. The second one of a
    /// double tap folds nothing: the first has just opened it.
    static bool IsPressedBeside();

    /// Reads the input and raises this frame's events. A system of the world's input moment.
    static void Update();
    /// Forgets a press that is under way: nothing is tapped or dragged by it any more.
    static void Cancel();

    // Many people click everything twice. The second tap of a double tap presses nothing that has come since the first;
    // whoever hammers on gets on, as the third one does. Where that isn't enough, a handler asks:

    /// For what begins with the press and not with the tap.
    static bool IsSecondPress();
    /// For what lies behind all elements: this is such a press, and the first one met an element.
    static bool IsMeantForElement();
    /// For buttons that stay in their place and turn a page, or unfold something: a double click does that once.
    static bool IsSecondTap();
    /// For what costs something, or is for good: of a quick row of taps at one place only the first can mean it.
    static bool IsHammering();
    /// How many quick taps at this place came before the press that is under way.
    static int TapsBefore();
    /// Nobody taps any more, here or elsewhere.
    static bool IsResting();
    /// The next tap begins a row of its own.
    static void EndRow();

    /// A finger may tremble this far, in pixels, before its press becomes a drag; farther on windows higher than 1080.
    static constexpr float dragThreshold = 16;
};

}  // namespace harvale
