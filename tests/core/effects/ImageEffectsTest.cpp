// Grey cards, gradients, and dark covers with a gap to tap through.

#include "core/effects/DrawnTest.h"
#include "core/effects/GradientBuilder.h"
#include "core/effects/GrayScale.h"
#include "engine/ui/Button.h"

namespace harvale {
namespace {

using ImageEffectsTest = DrawnTest;

TEST_F(ImageEffectsTest, LockedThingsLoseTheirColoursExceptWhatIsHidden) {
    const Ref<GameObject> card = Make(R"({"rect": {}, "Image": {"color": "#FF0000"}, "children": [
        {"name": "Photo", "Image": {"icon": "barn"}}, {"name": "Badge", "active": false, "Image": {"icon": "star"}}]})");
    const auto isGrey = [&](const char* part) { return card->Find(part)->GetComponent<Image>()->isGrey(); };
    GrayScale::SetGrayScale(*card, true);
    EXPECT_TRUE(card->GetComponent<Image>()->isGrey());
    EXPECT_TRUE(isGrey("Photo"));
    EXPECT_FALSE(isGrey("Badge"));
    GrayScale::SetGrayScale(*card, false);
    EXPECT_FALSE(isGrey("Photo"));
}

TEST_F(ImageEffectsTest, GradientsBlendOrStandInHalves) {
    const Ref<GameObject> box = Make(R"({"rect": {"size": [100, 400]}, "Image": {}, "GradientBuilder":
        {"isStaticColor": true, "bottomColor": "#000000", "topColor": "#FFFFFF"}})");
    const auto lightAt = [&](int y) { return Draw().ColorAt(960, 540 + y).r; };
    EXPECT_EQ(lightAt(-10), 0);
    EXPECT_EQ(lightAt(10), 1);
    GameObject::Destroy(box);

    const Ref<GameObject> soft = Make(R"({"rect": {"size": [100, 400]}, "Image": {}, "GradientBuilder":
        {"isStaticColor": true, "bottomColor": "#000000", "topColor": "#FFFFFF", "textureFilterMode": "Bilinear"}})");
    EXPECT_NEAR(lightAt(0), 0.5F, 0.02F);
    EXPECT_NEAR(lightAt(100), 0.75F, 0.02F);
    soft->GetComponent<GradientBuilder>()->SetColor({{1, 0, 0}});
    soft->GetComponent<GradientBuilder>()->SetAutoColor();
    EXPECT_NEAR(lightAt(100), 0.75F, 0.02F) << "without a pair nothing changes";
    soft->GetComponent<GradientBuilder>()->SetColor({{1, 0, 0}, {1, 0, 0}});
    EXPECT_NEAR(lightAt(100), 1, 0.02F);
}

TEST_F(ImageEffectsTest, RandomGradientsComeFromTheScenesPairs) {
    const Ref<GameObject> page =
        Make(R"({"rect": {}, "GradientCombos": {"colorCombos": [{"colorCombo": ["#FF0000", "#00FF00"]}]},
        "children": [{"name": "Card", "Image": {}, "GradientBuilder": {}}]})");
    Frame();
    const Ref<GradientBuilder> card = page->Find("Card")->GetComponent<GradientBuilder>();
    EXPECT_EQ(card->GetBottomColor(), (Color{1, 0, 0}));
    EXPECT_EQ(card->GetTopColor(), (Color{0, 1, 0}));
}

TEST_F(ImageEffectsTest, AShadeHasAGapThatCanBeTappedThrough) {
    const Ref<GameObject> page = Make(R"({"rect": {"anchor": "fill"}, "children": [
        {"name": "Goal", "rect": {"size": [200, 100]}, "Image": {"color": "#00FF00"}, "Button": {}},
        {"name": "Gap", "rect": {"size": [300, 200]}, "Clip": {}, "children": [
            {"name": "Shade", "rect": {"size": [1920, 1080]}, "MaskInvert": {"color": "#FF0000"}}]}]})");
    const Bitmap seen = Draw();
    EXPECT_EQ(seen.ColorAt(960, 540), (Color{0, 1, 0}));
    EXPECT_EQ(seen.ColorAt(960, 660), (Color{1, 0, 0}));
    int taps = 0;
    page->Find("Goal")->GetComponent<Button>()->onClick.Add([&] { ++taps; });
    Tap(Vec2(960, 540));
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(Pointer::FrontElementAt({100, 100}), page->FindDescendant("Shade"));
}

}  // namespace
}  // namespace harvale
