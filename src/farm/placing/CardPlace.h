#pragma once
/// Where a card stands that points at something: above it when the card is low, else beside it, and never outside the
/// free part of the screen. All in canvas units.

#include "engine/base/Math.h"

namespace harvale {

struct CardPlace {
    Vec2 corner{0};  ///< the card's lower left one
    Vec2 tail{0};    ///< on the card's edge, against that corner
    Vec2 tip{0};     ///< what it points at
    /// False when the card had to move over it.
    bool canPoint = true;
};

struct CardShape {
    Vec2 size{0};
    float head = 0;       ///< height of its head; the tail stays below
    float distance = 26;  ///< from the object
    float highestAbove = 260;
};

/// What the card points at, as the player sees it.
struct CardTarget {
    Vec2 top{0};  ///< where it ends above
    Rect outline;
};

/// `isLeft`: on which side of its object a high card stands.
CardPlace FindCardPlace(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft);

/// The side on which a high card finds room: the present one unless only the other has any.
bool IsLeftBetter(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft);

}  // namespace harvale
