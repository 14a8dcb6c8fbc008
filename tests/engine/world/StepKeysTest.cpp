// Key presses in fixed steps: a frame can have no step, or several.

#include "engine/base/Clock.h"
#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

/// Records for each fixed step whether the space bar was pressed or released in it.
class Reel : public Component {
    HARVALE_COMPONENT(Reel)
public:
    std::string seen;

protected:
    void OnFixedStep() override {
        const Input& input = Input::Get();
        if (input.IsKeyPressedInStep("Space")) seen += "down ";
        if (input.IsKeyReleasedInStep("Space")) seen += "up ";
        seen += ".";
    }
};
HARVALE_DEFINE_COMPONENT(Reel, Component, seen)

class StepKeysTest : public WorldTest {
protected:
    StepKeysTest() { Input::Get() = {}; }
    std::string TakeSeen() { return std::exchange(reel->seen, ""); }

    const Ref<Reel> reel = Make("Reel", Vec3(0)).AddComponent<Reel>();
};

TEST_F(StepKeysTest, EachEdgeIsSeenOnceWhateverTheFrameRate) {
    Step();
    TakeSeen();
    Input::Get().PressKey("Space");
    Step(1, 0.005);
    Step(1, 0.005);
    EXPECT_EQ(TakeSeen(), "") << "two frames without a step";
    Step(1, 0.05);
    EXPECT_EQ(TakeSeen(), "down ...");
    Input::Get().ReleaseKey("Space");
    Step(1, 0.005);
    Step(1, 0.04);
    EXPECT_EQ(TakeSeen(), "up ..");
    Input::Get().PressKey("Space");
    Step(1, 0.001);
    Input::Get().ReleaseKey("Space");
    Step(1, 0.04);
    EXPECT_EQ(TakeSeen(), "down up ..") << "a tap between two steps";
}

TEST_F(StepKeysTest, TapsInAPauseStayThere) {
    Step();
    TakeSeen();
    Clock::Get().SetTimeScale(0);
    Step();
    Input::Get().PressKey("Space");
    Step();
    Input::Get().ReleaseKey("Space");
    Step();
    Clock::Get().SetTimeScale(1);
    Step(5);
    const std::string seen = TakeSeen();
    EXPECT_GT(seen.size(), 3U);
    EXPECT_EQ(seen.find_first_not_of('.'), seen.npos) << seen;
}

}  // namespace
}  // namespace harvale
