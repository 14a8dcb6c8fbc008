#include "core/widgets/GrindStats.h"

#include <gmock/gmock.h>

#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

using GrindStatsTest = WidgetTest;

TEST_F(GrindStatsTest, TellsTheTimeThatIsLeftAndOnceThatItIsOver) {
    const Ref<GameObject> bar = Make(R"({
        "rect": {"size": [200, 24]}, "Image": {}, "GrindStats": {},
        "ProgressSlider": {"fillImg": ".", "startsWithSeconds": 75},
        "children": [{"name": "StatsTxt", "rect": {"size": [200, 40]}, "Text": {}}]})");
    const auto words = [&] { return bar->FindDescendant("StatsTxt")->GetComponent<Text>()->text(); };
    Advance(2);
    EXPECT_THAT(words(), testing::AnyOf("1m 13s left", "1m 12s left"));
    Advance(75);
    EXPECT_EQ(words(), "Completed");
    bar->GetComponent<ProgressSlider>()->InitiateSlider(30, {}, 0);
    Advance(1);
    EXPECT_EQ(words(), "Completed");
}

}  // namespace
}  // namespace harvale
