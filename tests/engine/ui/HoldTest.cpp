#include "engine/ui/Hold.h"

#include "UiTest.h"
#include "engine/ui/Button.h"

namespace harvale {
namespace {

struct HoldTest : UiTest {
    HoldTest() {
        const Ref<GameObject> made = Make(R"({"name": "Lake", "rect": {"size": [400, 400]}, "children": [
            {"name": "Throw", "use": "controls/Button", "rect": {"size": [200, 96]}, "Hold": {
                "beginCalls": [{"target": "Sound", "call": "Press"}]}},
            {"name": "Sound", "rect": {}, "Button": {}}]})");
        button = made->Find("Throw")->GetComponent<Button>();
        const Ref<Hold> hold = button->GetComponent<Hold>();
        made->Find("Sound")->GetComponent<Button>()->onClick.Add([this] { story += "bound "; });
        hold->onBegin.Add([this] { story += "begin "; });
        hold->onEnd.Add([this] { story += "end "; });
        button->onClick.Add([this] { story += "click "; });
    }
    Ref<Button> button;
    std::string story;
};

TEST_F(HoldTest, LastsFromThePressToTheRelease) {
    Press(Middle(button->object()));
    Frame(10);
    EXPECT_EQ(story, "bound begin ");
    Release();
    EXPECT_EQ(story, "bound begin end click ");
}

TEST_F(HoldTest, EndsOnceWhateverHappensToTheButton) {
    const Vec2 middle = Middle(button->object());
    Press(middle);
    button->SetInteractable(false);
    Frame();
    EXPECT_EQ(story, "bound begin end ");
    Release();
    Press(middle);
    Release();
    EXPECT_EQ(story, "bound begin end ") << "a locked button begins nothing";

    story.clear();
    button->SetInteractable(true);
    Press(middle);
    button->object().SetActive(false);
    Release();
    EXPECT_EQ(story, "bound begin end ");
}

}  // namespace
}  // namespace harvale
