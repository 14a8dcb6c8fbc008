#include "core/widgets/PageSwipe.h"

#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

class PageSwipeTest : public WidgetTest {
protected:
    void Show(int pages) {
        std::string list, dots;
        for (int i = 0; i < pages; ++i) {
            const char* comma = i > 0 ? "," : "";
            list += fmt::format(R"({}{{"rect": {{"anchor": [{}, 0, {}, 1]}}, "Image": {{}}}})", comma, i, i + 1);
            dots += fmt::format(R"({}{{"use": "controls/PageDot"}})", comma);
        }
        news = Make(fmt::format(R"({{"use": "controls/Carousel", "rect": {{"size": [1600, 400]}}, "children": [{}],
            "in": {{"Strip": {{"PageSwipe": {{"totalPages": {}}}}}, "Dots": {{"children": [{}]}}}}}})",
                                list, pages, dots));
    }
    /// Returns the page in view and the number of the lit dot, both counted from 1.
    std::pair<float, int> Shown() const {
        const GameObject& dots = *news->FindDescendant("Dots");
        int lit = 0;
        for (size_t i = 0; i < dots.ChildCount(); ++i) {
            if (dots.Child(i)->GetComponent<Image>()->color() == Palette::Get("forest")) lit = lit * 10 + int(i) + 1;
        }
        return {1 - news->FindDescendant("Strip")->rect()->AnchorMin().x, lit};
    }
    void Swipe(float distance) {
        const Vec2 middle = Middle(*news);
        Drag(middle, middle + Vec2(distance, 0));
    }
    using At = std::pair<float, int>;

    Ref<GameObject> news;
};

TEST_F(PageSwipeTest, ChangesByItselfAndStaysShorterOnTheLastPage) {
    Show(3);
    Advance(4.1);
    EXPECT_EQ(Shown(), At(2, 2));
    Advance(4);
    EXPECT_EQ(Shown(), At(3, 3));
    Advance(1.7);
    EXPECT_EQ(Shown(), At(3, 3));
    Advance(0.3);
    EXPECT_EQ(Shown(), At(1, 1));
    Advance(4.1);
    EXPECT_EQ(Shown(), At(2, 2));
}

TEST_F(PageSwipeTest, IsTurnedBySwipesWhichRunInACircle) {
    Show(3);
    Swipe(-300);
    EXPECT_EQ(Shown(), At(1, 0)) << "too short";
    Swipe(500);
    EXPECT_EQ(Shown(), At(3, 3));
    Swipe(-500);
    EXPECT_EQ(Shown(), At(1, 1));
    Swipe(-500);
    EXPECT_EQ(Shown(), At(2, 2));
    Advance(20);
    EXPECT_EQ(Shown(), At(2, 2)) << "from the first swipe on the player turns the pages";
}

TEST_F(PageSwipeTest, ComesBackFromTheLastPageWhereverThePlayerHasGone) {
    Show(3);
    Advance(8.5);
    Swipe(500);
    EXPECT_EQ(Shown(), At(2, 2));
    Advance(2);
    EXPECT_EQ(Shown(), At(1, 1));
}

TEST_F(PageSwipeTest, ASinglePageStays) {
    Show(1);
    Advance(20);
    EXPECT_EQ(Shown(), At(1, 0));
    GameObject::Destroy(news);
    Frame();
    Show(0);
    Swipe(-500);
    Advance(10);
}

}  // namespace
}  // namespace harvale
