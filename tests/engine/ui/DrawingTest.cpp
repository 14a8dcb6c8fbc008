// What is painted anew in a frame.

#include <gmock/gmock.h>

#include <map>

#include "engine/draw/GraphicsDevice.h"
#include "engine/paint/Picture.h"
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
    EXPECT_EQ(PaintedAfter([&] { card->transform.SetLocalEulerAngles({0, 90, 0}); }), 0);
    EXPECT_EQ(PaintedAfter(nothing), 0) << "seen from its edge it is as high as before";
    EXPECT_EQ(PaintedAfter([&] { card->transform.SetLocalEulerAngles({0, 0, 0}); }), 0);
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

TEST_F(DrawingTest, PicturesThatTakeAWhileComeAFewAFrameAndOnlyWhereTheyAreSeen) {
    std::vector<std::string> drawn;
    Image::SetPictureSource([&](const std::string& name) {
        return Picture::DrawnWhenShown({100, 100}, [&drawn, name] {
            drawn.push_back(name);
            return std::make_shared<const Texture>();
        });
    });
    const Ref<GameObject> list = Make(R"({"name": "List", "rect": {"size": [600, 600]}, "Clip": {}, "children": [
        {"name": "Rows", "rect": {"size": [600, 600]}, "LineLayout": {}}]})");
    const Ref<GameObject> rows = list->Find("Rows");
    for (int i = 0; i < 30; ++i) {
        const Ref<GameObject> row = GameObject::Create("Row", rows);
        row->AddComponent<RectTransform>()->SetSizeDelta({200, 200});
        row->AddComponent<Image>()->SetAddress(std::to_string(i));
    }
    size_t before = 0;
    do {
        before = drawn.size();
        PaintedAfter([] {});
        EXPECT_LE(drawn.size(), before + 2);
    } while (drawing.HasPicturesToDraw());
    EXPECT_THAT(drawn, testing::IsSupersetOf({"0", "1", "2"}));
    EXPECT_LT(drawn.size(), 8U) << "those far below wait until they are scrolled into view";

    PaintedAfter([&] { rows->rect()->SetAnchoredPosition({0, 20 * 200}); });
    while (drawing.HasPicturesToDraw()) PaintedAfter([] {});
    EXPECT_THAT(drawn, testing::Contains("21"));
    Image::SetPictureSource({});
}

TEST_F(DrawingTest, AnImageShowsWhatItWasNamedLast) {
    std::map<std::string, std::shared_ptr<const Picture>> pictures;
    for (const char* name : {"A", "B"}) pictures[name] = Picture::FromBitmap(Bitmap(1, 1));
    Image::SetPictureSource([&](const std::string& name) { return pictures[name]; });
    const Ref<Image> image = Make(R"({"name": "Photo", "rect": {"size": [9, 9]}, "Image": {}})")->GetComponent<Image>();
    for (const std::string steps : {"ABA.", "A.BA.", "AB.A.", "A.B.A.", "B.A.", "A.-.A."}) {  // a point draws it
        for (const char step : steps) {
            if (step == '.')
                PaintedAfter([] {});
            else
                image->SetAddress({step});
        }
        EXPECT_EQ(image->picture(), pictures["A"]) << steps;
    }
    Image::SetPictureSource({});
}

}  // namespace
}  // namespace harvale
