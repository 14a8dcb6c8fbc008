#include "farm/placing/CardPlace.h"

#include <algorithm>

namespace harvale {
namespace {

/// Least distance from the tail to a corner of the card, as the corners are round.
constexpr float cornerWidth = 64;
/// The tail's middle lies this far inside the card's edge.
constexpr float tailDepth = 6;

/// How far the card may cover its target before the tail is hidden.
constexpr float mostOverlap = 21;

/// Like std::clamp, but returns `least` when there is no room between the two limits.
float Between(float value, float least, float most) {
    return std::max(least, std::min(value, most));
}

Vec2 Inside(const Rect& free, Vec2 corner, Vec2 size) {
    return {Between(corner.x, free.x, free.x + free.width - size.x),
            Between(corner.y, free.y, free.y + free.height - size.y)};
}

CardPlace Above(const CardShape& card, const CardTarget& target, const Rect& free) {
    const Vec2 corner = Inside(free, target.top + Vec2(-card.size.x / 2, card.distance), card.size);
    const float along = Between(target.top.x - corner.x, cornerWidth, card.size.x - cornerWidth);
    return {corner, {along, tailDepth}, target.top, target.top.y - corner.y < mostOverlap};
}

/// Left edge of a card that stands beside the object.
float EdgeBeside(const CardShape& card, const Rect& seen, bool isLeft) {
    return isLeft ? seen.x - card.distance - card.size.x : seen.x + seen.width + card.distance;
}

CardPlace Beside(const CardShape& card, const Rect& seen, const Rect& free, bool isLeft) {
    const Vec2 tip(isLeft ? seen.x : seen.x + seen.width, seen.Center().y);
    const Vec2 corner = Inside(free, {EdgeBeside(card, seen, isLeft), tip.y - card.size.y / 2}, card.size);
    const float along = Between(tip.y - corner.y, cornerWidth, card.size.y - card.head - cornerWidth);
    const float overlap = isLeft ? corner.x + card.size.x - tip.x : tip.x - corner.x;
    return {corner, {isLeft ? card.size.x - tailDepth : tailDepth, along}, tip, overlap < mostOverlap};
}

}  // namespace

CardPlace FindCardPlace(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft) {
    if (card.size.y <= card.highestAbove) return Above(card, target, free);
    return Beside(card, target.outline, free, isLeft);
}

bool IsLeftBetter(const CardShape& card, const CardTarget& target, const Rect& free, bool isLeft) {
    const bool fitsLeft = EdgeBeside(card, target.outline, true) >= free.x;
    const bool fitsRight = EdgeBeside(card, target.outline, false) + card.size.x <= free.x + free.width;
    return fitsLeft == fitsRight ? isLeft : fitsLeft;
}

}  // namespace harvale
