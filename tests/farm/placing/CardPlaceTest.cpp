// Where cards stand that point at objects of the farm.

#include "farm/placing/CardPlace.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

const Rect screen{32, 256, 1856, 688};

/// An object with its middle at x and y that covers 200 x 200 units of the screen.
CardTarget ObjectAt(float x, float y) {
    return {{x, y + 100}, {x - 100, y - 100, 200, 200}};
}

TEST(CardPlaceTest, LowCardsStandAboveAndHighOnesBesideWhereThereIsRoom) {
    const struct {
        const char* name;
        Vec2 size;
        Vec2 object;
        Vec2 corner, tail;
    } cases[] = {
        {"low", {400, 260}, {900, 500}, {700, 626}, {200, 6}},
        {"high", {500, 261}, {900, 500}, {1026, 369.5F}, {6, 130.5F}},
        {"high at the right edge", {500, 400}, {1500, 500}, {874, 300}, {494, 200}},
        {"low at the left edge", {400, 200}, {100, 500}, {32, 626}, {68, 6}},
        {"high at the lower edge", {500, 400}, {900, 300}, {1026, 256}, {6, 64}},
    };
    for (const auto& now : cases) {
        SCOPED_TRACE(now.name);
        const CardShape card{.size = now.size};
        const CardTarget object = ObjectAt(now.object.x, now.object.y);
        const CardPlace place = FindCardPlace(card, object, screen, IsLeftBetter(card, object, screen, false));
        EXPECT_EQ(place.corner, now.corner);
        EXPECT_EQ(place.tail, now.tail);
        EXPECT_TRUE(place.canPoint);
    }
}

TEST(CardPlaceTest, NoCardLeavesTheFreeAreaWhereverItsObjectIs) {
    for (const Vec2 size : {Vec2(400, 200), Vec2(656, 638)}) {
        for (float x = -800; x < 2800; x += 50) {
            for (float y = -600; y < 1800; y += 50) {
                const Vec2 corner = FindCardPlace({.size = size}, ObjectAt(x, y), screen, x > 900).corner;
                ASSERT_TRUE(corner.x >= 32 && corner.x + size.x <= 1888 && corner.y >= 256 && corner.y + size.y <= 944)
                    << x << ", " << y;
            }
        }
    }
}

TEST(CardPlaceTest, ACardThatCoversItsObjectPointsAtNothing) {
    EXPECT_FALSE(FindCardPlace({.size = {400, 200}}, ObjectAt(900, 900), screen, false).canPoint);
    const CardTarget huge{{960, 1000}, {300, 100, 1400, 900}};
    EXPECT_FALSE(FindCardPlace({.size = {600, 400}}, huge, screen, false).canPoint);
}

TEST(CardPlaceTest, ItStaysOnItsSideWhileThereIsRoom) {
    const CardShape card{.size = {500, 400}};
    EXPECT_TRUE(IsLeftBetter(card, ObjectAt(1400, 500), screen, false)) << "no room on the right";
    EXPECT_FALSE(IsLeftBetter(card, ObjectAt(500, 500), screen, true)) << "no room on the left";
    for (const bool isLeft : {false, true}) EXPECT_EQ(IsLeftBetter(card, ObjectAt(900, 500), screen, isLeft), isLeft);
}

TEST(CardPlaceTest, TheTailStaysBelowTheHead) {
    const CardShape card{.size = {500, 400}, .head = 80};
    EXPECT_EQ(FindCardPlace(card, ObjectAt(500, 1000), screen, false).tail.y, 400 - 80 - 64);
}

}  // namespace
}  // namespace harvale
