#include "core/widgets/FlowLayoutCustom.h"

#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

/// Left edge, distance from the top, width and height of each child.
using Places = std::vector<std::array<int, 4>>;

class FlowLayoutCustomTest : public WidgetTest {
protected:
    Ref<GameObject> Show(Vec2 size, const std::string& settings, const std::vector<Vec2>& children) {
        std::string list;
        for (const Vec2 child : children) {
            list += fmt::format(R"({}{{"rect": {{}}, "LayoutElement": {{"preferred": [{}, {}]}}}})",
                                list.empty() ? "" : ",", child.x, child.y);
        }
        return Make(fmt::format(R"({{"rect": {{"size": [{}, {}]}}, "FlowLayoutCustom": {{"SpacingX": 10, "SpacingY": 10,
            "padding": [10, 10, 10, 10] {}}}, "children": [{}]}})",
                                size.x, size.y, settings, list));
    }
    static Places PlacesIn(const Ref<GameObject>& group) {
        Places places;
        const Rect own = group->rect()->LocalRect();
        for (const GameObject* child : group->children()) {
            const Vec3 at = group->transform.ToLocal(child->transform.ToWorld(
                {child->rect()->LocalRect().x, child->rect()->LocalRect().y + child->rect()->Height(), 0}));
            places.push_back({int(std::lround(at.x - own.x)), int(std::lround(own.y + own.height - at.y)),
                              int(std::lround(child->rect()->Width())), int(std::lround(child->rect()->Height()))});
        }
        return places;
    }
    static std::vector<std::array<int, 2>> CornersIn(const Ref<GameObject>& group) {
        std::vector<std::array<int, 2>> corners;
        for (const auto& place : PlacesIn(group)) corners.push_back({place[0], place[1]});
        return corners;
    }
};

TEST_F(FlowLayoutCustomTest, PlacesFiveEqualChildren) {
    struct Case {
        const char* settings;
        std::vector<std::array<int, 2>> corners;
    };
    const Case cases[] = {
        {R"()", {{10, 10}, {110, 10}, {210, 10}, {10, 70}, {110, 70}}},
        {R"(, "alignment": 1)", {{15, 10}, {115, 10}, {215, 10}, {15, 70}, {115, 70}}},
        {R"(, "alignment": 2)", {{20, 10}, {120, 10}, {220, 10}, {20, 70}, {120, 70}}},
        {R"(, "alignment": 4)", {{15, 45}, {115, 45}, {215, 45}, {15, 105}, {115, 105}}},
        {R"(, "alignment": 7)", {{215, 140}, {115, 140}, {15, 140}, {115, 80}, {15, 80}}},
        {R"(, "alignment": 7, "invertOrder": true)", {{15, 80}, {115, 80}, {15, 140}, {115, 140}, {215, 140}}},
        {R"(, "startAxis": "Vertical")", {{10, 10}, {10, 70}, {10, 130}, {110, 10}, {110, 70}}},
        {R"(, "startAxis": "Vertical", "alignment": 2)", {{220, 130}, {220, 70}, {220, 10}, {120, 70}, {120, 10}}},
        {R"(, "ExpandHorizontalSpacing": true, "alignment": 1)", {{10, 10}, {115, 10}, {220, 10}, {10, 70}, {120, 70}}},
    };
    for (const Case& one : cases) {
        const Ref<GameObject> group = Show({320, 200}, one.settings, std::vector<Vec2>(5, {90, 50}));
        EXPECT_EQ(CornersIn(group), one.corners) << one.settings;
    }
}

TEST_F(FlowLayoutCustomTest, AsksForTheHeightOfItsRows) {
    const Ref<GameObject> group = Show({320, 200}, "", std::vector<Vec2>(5, {90, 50}));
    group->AddComponent<SizeFitter>();
    Frame();
    EXPECT_EQ(group->rect()->Height(), 130);
    group->rect()->SetWidth(220);
    Frame();
    EXPECT_EQ(group->rect()->Height(), 190);
    group->DestroyChildren();
    Frame(2);
    EXPECT_EQ(group->rect()->Height(), 20);
}

TEST_F(FlowLayoutCustomTest, StaysInsideItsEdges) {
    struct Case {
        const char* what;
        const char* settings;
        std::vector<Vec2> children;
        Places places;
    };
    const Case cases[] = {
        {"a single row is centred by its own length",
         R"(, "alignment": 1)",
         {{90, 50}, {90, 50}},
         {{65, 10, 90, 50}, {165, 10, 90, 50}}},
        {"and ends at the right edge", R"(, "alignment": 2)", {{90, 50}}, {{220, 10, 90, 50}}},
        {"and is stretched to both edges",
         R"(, "ChildForceExpandWidth": true)",
         {{90, 50}, {90, 50}},
         {{10, 10, 145, 50}, {165, 10, 145, 50}}},
        {"a last row is stretched a little more",
         R"(, "ChildForceExpandWidth": true)",
         std::vector<Vec2>(5, {90, 50}),
         {{10, 10, 93, 50}, {113, 10, 93, 50}, {217, 10, 93, 50}, {10, 70, 100, 50}, {120, 70, 100, 50}}},
        {"or keeps its columns",
         R"(, "ChildForceExpandWidth": true, "keepsColumns": true)",
         std::vector<Vec2>(3, {120, 50}),
         {{10, 10, 145, 50}, {165, 10, 145, 50}, {10, 70, 145, 50}}},
        {"also in the only row",
         R"(, "ChildForceExpandWidth": true, "keepsColumns": true)",
         {{120, 50}},
         {{10, 10, 145, 50}}},
        {"but not beyond the edge",
         R"(, "ChildForceExpandWidth": true)",
         std::vector<Vec2>(4, {145, 50}),
         {{10, 10, 145, 50}, {165, 10, 145, 50}, {10, 70, 145, 50}, {165, 70, 145, 50}}},
        {"a child that is too long is cut to the row",
         "",
         {{500, 50}, {90, 50}},
         {{10, 10, 300, 50}, {10, 70, 90, 50}}},
        {"what fills the row exactly stays in it", "", {{200, 50}, {90, 50}}, {{10, 10, 200, 50}, {220, 10, 90, 50}}},
        {"a long last child is no reason to begin outside",
         R"(, "alignment": 2)",
         {{40, 50}, {40, 50}, {40, 50}, {40, 50}, {200, 50}},
         {{120, 10, 40, 50}, {170, 10, 40, 50}, {220, 10, 40, 50}, {270, 10, 40, 50}, {10, 70, 200, 50}}},
        {"children are as high as their row where asked",
         R"(, "ChildForceExpandHeight": true)",
         {{90, 50}, {90, 80}},
         {{10, 10, 90, 80}, {110, 10, 90, 80}}},
        {"a low one stands at the row's lower edge",
         R"(, "alignment": 6)",
         {{90, 50}, {90, 80}},
         {{110, 140, 90, 50}, {10, 110, 90, 80}}},
    };
    for (const Case& one : cases) {
        EXPECT_EQ(PlacesIn(Show({320, 200}, one.settings, one.children)), one.places) << one.what;
    }
}

}  // namespace
}  // namespace harvale
