#include "core/LoadingScreenImage.h"

#include <set>

#include "core/CoreTest.h"
#include "core/FadeInOutScript.h"

namespace harvale {
namespace {

struct LoadingScreenImageTest : CoreTest {
    Ref<Image> MakePage(const std::string& addresses) {
        const auto text =
            R"({"name": "Page", "rect": {}, "LoadingScreenImage": {"loadingScreenImage": "Page", "imageUrls": )" +
            addresses + R"(}, "Image": {}})";
        const Ref<GameObject> page = SceneFile::Parse(*JsonValue::Parse(text));
        return GameObject::Clone(*page, canvas)->GetComponent<Image>();
    }
};

TEST_F(LoadingScreenImageTest, ShowsEachPictureOnceBeforeOneComesAgain) {
    // None of these pictures exists, but `address` still names the one that the image waits for.
    const Ref<Image> image = MakePage(R"(["first", "second", "third", "fourth"])");
    std::set<std::string> shown;
    Advance(0.1);
    for (int i = 0; i < 3; ++i) {
        Advance(3);
        shown.insert(image->address());
    }
    EXPECT_THAT(shown, testing::ElementsAre("fourth", "second", "third"));

    image->object().SetActive(false);
    Advance(3);
    image->object().SetActive(true);
    const std::string last = image->address();
    Advance(60);
    EXPECT_EQ(image->address(), last) << "once hidden it rests";
}

TEST_F(LoadingScreenImageTest, WithoutPicturesNothingHappens) {
    const Ref<Image> image = MakePage("[]");
    Advance(10);
    EXPECT_EQ(image->address(), "");
}

TEST_F(LoadingScreenImageTest, TheFadeCoversAndUncovers) {
    const Ref<GameObject> layer = MakeView("core/Fade")->Find("Layer");
    const Ref<CanvasGroup> group = layer->GetComponent<CanvasGroup>();
    FadeInOutScript::instance()->OpenAnimation();
    Advance(0.4);
    EXPECT_EQ(group->alpha, 1);
    FadeInOutScript::instance()->CloseAnimation();
    Advance(0.1);
    EXPECT_TRUE(layer->IsActive());
    Advance(0.3);
    EXPECT_FALSE(layer->IsActive());
    EXPECT_LE(group->alpha, 0) << "it faded to the end";
}

}  // namespace
}  // namespace harvale
