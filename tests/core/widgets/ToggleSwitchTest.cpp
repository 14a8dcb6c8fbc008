#include "core/widgets/ToggleSwitch.h"

#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

class ToggleSwitchTest : public WidgetTest {
protected:
    ToggleSwitchTest() {
        power->OnToggleChanged.Add([this] { heard.push_back(power->isOn); });
    }
    float KnobX() const { return view->FindDescendant("ToggleHandle")->rect()->AnchoredPosition().x; }
    float AlphaOf(const std::string& icon) const {
        return view->FindDescendant(icon)->GetComponent<CanvasGroup>()->alpha;
    }

    Ref<GameObject> view = Make(R"({"name": "Power", "use": "controls/ToggleSwitch", "ToggleSwitch": {"speed": 2}})");
    Ref<ToggleSwitch> power = view->GetComponent<ToggleSwitch>();
    std::vector<bool> heard;
};

TEST_F(ToggleSwitchTest, TellsOnceWhenItsKnobHasArrived) {
    EXPECT_EQ(KnobX(), -24);
    Tap(view);
    Advance(0.1);
    EXPECT_TRUE(heard.empty());
    EXPECT_GT(KnobX(), -24);
    Advance(0.08);
    EXPECT_EQ(heard, std::vector<bool>{true});
    EXPECT_EQ(KnobX(), 24);
    EXPECT_EQ(AlphaOf("OnIcon"), 1);
    EXPECT_EQ(AlphaOf("OffIcon"), 0);
    Advance(1);
    Tap(view);
    Advance(0.2);
    EXPECT_EQ(heard, (std::vector<bool>{true, false}));
    EXPECT_EQ(KnobX(), -24);
}

TEST_F(ToggleSwitchTest, ARefusedChangeGoesBackWithoutAnEvent) {
    power->OnToggleChanged.Add([this] { power->SetDefault(false); });
    Tap(view);
    Advance(0.3);
    EXPECT_EQ(heard, std::vector<bool>{true});
    EXPECT_FALSE(power->isOn);
    EXPECT_EQ(KnobX(), -24);
    EXPECT_EQ(AlphaOf("OffIcon"), 1);
}

TEST_F(ToggleSwitchTest, CannotBeUsedWhileTheServerIsAsked) {
    const Ref<GameObject> spinner = view->FindDescendant("LoadingImg");
    EXPECT_FALSE(spinner->IsActive());
    power->SetLoading(true);
    Tap(view);
    Advance(0.25);
    EXPECT_TRUE(heard.empty());
    EXPECT_TRUE(spinner->IsActive());
    EXPECT_GT(spinner->transform.LocalEulerAngles().z, 45);
    power->SetLoading(false);
    Tap(view);
    Advance(0.2);
    EXPECT_EQ(heard.size(), 1u);
}

}  // namespace
}  // namespace harvale
