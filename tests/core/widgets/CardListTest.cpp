#include "core/widgets/CardList.h"

#include "core/PriceText.h"
#include "core/widgets/Pager.h"
#include "core/widgets/WidgetTest.h"
#include "engine/ui/Toggle.h"

namespace harvale {
namespace {

struct CardListTest : WidgetTest {
    Ref<GameObject> view = Make(R"({"name": "Hens", "use": "controls/ScrollGrid", "CardList": {}, "ToggleGroup": {},
        "children": [{"use": "controls/EmptyFrame", "active": false}]})");
    Ref<CardList> cards = view->GetComponent<CardList>();

    void Show(const std::vector<std::string>& names) {
        cards->Show<Toggle>(names, [](Toggle& card, const std::string& name) {
            card.object().FindDescendant("Name")->GetComponent<Text>()->SetText(name);
        });
        Advance(0.05);
    }
    std::vector<std::string> Shown() const {
        std::vector<std::string> names;
        for (GameObject* card : view->FindDescendant("Content")->children()) {
            if (card->IsActive() && card->GetComponent<Toggle>())
                names.push_back(card->FindDescendant("Name")->GetComponent<Text>()->text());
        }
        return names;
    }
};

TEST_F(CardListTest, UsesItsCardsAgainAndForgetsTheChoiceOfThoseThatGo) {
    Show({"Ada", "Bess", "Cora"});
    const Ref<GameObject> first = (*cards)[0], last = (*cards)[2];
    size_t chosen = 0;
    cards->onChosen.Add([&chosen](size_t place) { chosen = place; });
    last->GetComponent<Toggle>()->Set(true);
    EXPECT_EQ(chosen, 2U);
    EXPECT_TRUE(view->GetComponent<ToggleGroup>()->IsAnyOn());

    Show({"Dora"});
    EXPECT_EQ(Shown(), std::vector<std::string>{"Dora"});
    EXPECT_EQ((*cards)[0], first);
    EXPECT_FALSE(last->GetComponent<Toggle>()->IsOn());

    Show({});
    EXPECT_EQ(Shown(), std::vector<std::string>{});
    EXPECT_TRUE(view->FindDescendant("EmptyFrame")->IsActive());
    Show({"Ella", "Fay"});
    EXPECT_EQ(Shown(), (std::vector<std::string>{"Ella", "Fay"}));
    EXPECT_FALSE(view->FindDescendant("EmptyFrame")->IsActive());
}

TEST_F(WidgetTest, PagesOfAnEmptyList) {
    const Ref<Pager> pages = Make(R"({"use": "controls/Pager"})")->GetComponent<Pager>();
    pages->Show(1, 10, 0);
    EXPECT_EQ(pages->object().FindDescendant("Label")->GetComponent<Text>()->text(), "1-0 of 0");
}

TEST(PriceText, NamesTheCurrency) {
    EXPECT_EQ(PriceText(12.345, "usdt", "0.##"), "12.35 USDT");
    EXPECT_EQ(PriceText(1234.5, "hvx", "N2"), "1,234.50 HVX");
}

}  // namespace
}  // namespace harvale
