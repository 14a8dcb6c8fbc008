// What is painted anew in a frame.

#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/UiTest.h"

namespace harvale {
namespace {

class DrawingTest : public UiTest {
protected:
    /// How many elements a frame paints anew after the change.
    template <class Change>
    int PaintedAfter(Change change) {
        change();
        Frame();
        drawing.Collect();
        return drawing.PaintedCount();
    }

    InterfaceDrawing drawing;
};

TEST_F(DrawingTest, OnlyWhatLooksDifferentIsPaintedAnew) {
    const Ref<GameObject> card = SceneFile::Make("controls/Card", canvas);
    const Ref<CanvasGroup> group = card->AddComponent<CanvasGroup>();
    const auto nothing = [] {};
    EXPECT_GT(PaintedAfter(nothing), 0);
    EXPECT_EQ(PaintedAfter(nothing), 0);
    EXPECT_EQ(PaintedAfter([&] { group->alpha = 0.5F; }), 0);
    EXPECT_EQ(PaintedAfter([&] { card->rect()->SetAnchoredPosition({10, 0}); }), 0);
    EXPECT_EQ(PaintedAfter([&] { card->FindBelow("Name")->GetComponent<Text>()->SetText("Pig"); }), 1);
    EXPECT_EQ(PaintedAfter([&] { card->FindBelow("Photo")->GetComponent<Image>()->icon = "barn"; }), 1)
        << "plain fields count too";
    EXPECT_EQ(PaintedAfter([&] { card->transform.SetLocalScale(2); }), 0) << "it may go on growing";
    EXPECT_GT(PaintedAfter(nothing), 0) << "at rest letters are drawn at their real size";
}

TEST_F(DrawingTest, SignsInTheWorldArePaintedOnceTheCameraSeesThem) {
    const Ref<GameObject> sign = GameObject::Create("Sign");
    sign->AddComponent<Canvas>()->mode = Canvas::Mode::World;
    sign->rect()->SetSizeDelta({0.2F, 0.2F});
    sign->AddComponent<Image>()->style = "mark";
    // Without a camera everything between -1 and 1 is seen.
    EXPECT_EQ(PaintedAfter([&] { sign->transform.SetPosition({5, 0, 0}); }), 0);
    EXPECT_EQ(PaintedAfter([&] { sign->transform.SetPosition({1, 0, 0}); }), 1) << "half of it is in sight";
}

}  // namespace
}  // namespace harvale
