// Small controls that show price changes, needs and steps.

#include "core/widgets/NeedText.h"
#include "core/widgets/PriceChange.h"
#include "core/widgets/Steps.h"
#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

using TellingTest = WidgetTest;

TEST_F(TellingTest, APriceChangeHasSignNumberAndColour) {
    PriceChange& change = MakeWith<PriceChange>(R"({"use": "controls/PriceChange"})");
    const Ref<Text> number = change.object().Find("Number")->GetComponent<Text>();
    const Ref<GameObject> sign = change.object().Find("Sign");
    EXPECT_EQ(number->text(), "N.A") << "before it is told anything";
    struct Case {
        const char *percentage, *text, *icon, *color;
    };
    for (const Case& now : {Case{"-2.5%", "2.5%", "down", "failureText"}, Case{"+3.20%", "3.20%", "up", "successText"},
                            Case{"0.0", "0.0", "up", "successText"}, Case{"", "N.A", "", "inkSoft"}}) {
        change.Show(now.percentage);
        EXPECT_EQ(number->text(), now.text);
        EXPECT_EQ(number->color(), Palette::Get(now.color)) << now.percentage;
        EXPECT_EQ(sign->IsActive(), *now.icon != 0) << now.percentage;
        if (*now.icon) EXPECT_EQ(sign->GetComponent<Image>()->icon, now.icon);
    }
}

TEST_F(TellingTest, ANeedIsRedWithASignWhenTooLittleIsThere) {
    const Ref<GameObject> tile =
        Make(R"({"use": "controls/NeedTile", "in": {"Need": {"NeedText": {"need": 20, "have": 12}}}})");
    const Ref<Text> text = tile->FindDescendant("Need")->GetComponent<Text>();
    EXPECT_EQ(text->VisibleText(), "! 20/12");
    const std::string red = text->text();
    EXPECT_TRUE(text->GetComponent<NeedText>()->Show(20, 20));
    EXPECT_EQ(text->VisibleText(), "20/20");
    EXPECT_NE(text->text().substr(0, 16), red.substr(0, 16));
    EXPECT_TRUE(text->GetComponent<NeedText>()->Show(Decimal(2.5), 1250));
    EXPECT_EQ(text->VisibleText(), "2.5/1.25K");
}

TEST_F(TellingTest, StepsBehindThePresentOneAreChecked) {
    Steps& steps = MakeWith<Steps>(R"({"use": "controls/Steps", "Steps": {"current": 1}, "children": [
        {"use": "controls/Step"}, {"use": "controls/StepDisc"}, {"use": "controls/Step"}]})");
    const auto shown = [&] {
        std::string all;
        for (const GameObject* step : steps.object().children()) {
            const bool isChecked = step->FindDescendant("Check")->IsActive();
            all += (isChecked ? "x" : step->FindDescendant("Number")->GetComponent<Text>()->text()) +
                   step->Find("Disc")->GetComponent<Image>()->state + " ";
        }
        return all;
    };
    EXPECT_EQ(shown(), "xdone 2now 3 ");
    steps.Show(3);
    EXPECT_EQ(shown(), "xdone xdone xdone ");
    steps.Show(0);
    EXPECT_EQ(shown(), "1now 2 3 ");
}

}  // namespace
}  // namespace harvale
