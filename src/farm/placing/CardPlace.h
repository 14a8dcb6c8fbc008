#pragma once
/// Finds the place for a card that points at a target: above the target when the card is low, else beside it, and never
/// outside the free part of the screen. All values are in canvas units.

#include "engine/base/Math.h"

namespace harvale {

struct CardPlace {
    Vec2 corner{0};  ///< lower left corner of the card
    Vec2 tail{0};    ///< middle of the tail on the card's edge, relative to `corner`
    Vec2 tip{0};     ///< the point that the tail points at
    /// False when the card had to move over its target: the tail is hidden then.
    bool canPoint = true;
};

struct CardShape {
    Vec2 size{0};
    float head = 0;       ///< height of the card's head; the tail stays below it
    float distance = 26;  ///< gap between the card and its target
    float highestAbove = 260;
};

/// What the card points at, as the player sees it.
struct CardTarget {
    Vec2 top{0};  ///< the point above the target that a low card points at
    Rect outline;
};

/// With `isLeft`, a high card stands to the left of its target, else to the right.
CardPlace FindCardPlace(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft);

/// True when a high card should stand to the left of its target. Returns `isLeft`, the present side, unless there is
/// room only on the other one.
bool IsLeftBetter(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft);

}  // namespace harvale
