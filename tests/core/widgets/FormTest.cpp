// Forms that make room for the phone's keyboard.

#include "core/widgets/FormRePos_KB.h"
#include "core/widgets/FormRepos.h"
#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

class FormTest : public WidgetTest {
protected:
    static float HeightOf(const Ref<GameObject>& form) { return form->rect()->AnchoredPosition().y; }
};

TEST_F(FormTest, PanelsRiseByTheKeyboardAndComeBack) {
    const Ref<GameObject> page =
        Make(R"({"rect": {"anchor": "fill"}, "FormRepos": {"targetFormPanels": ["SignIn", "SignUp"]}, "children": [
        {"name": "SignIn", "rect": {"at": [30, 40]}}, {"name": "SignUp", "rect": {"at": [0, -100]}}]})");
    phone.keyboardHeight = 420;
    Advance(0.3);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 40) << "the keyboard is still on its way";
    Advance(0.4);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 460);
    EXPECT_EQ(HeightOf(page->Find("SignUp")), 320);
    phone.keyboardHeight = 0;
    Advance(0.3);
    phone.keyboardHeight = 300;
    Advance(0.3);
    EXPECT_EQ(HeightOf(page->Find("SignUp")), 320) << "shown again: the wait begins anew";
    Advance(0.3);
    EXPECT_EQ(HeightOf(page->Find("SignUp")), 200);
    phone.keyboardHeight = 0;
    Advance(0.7);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 40);
    EXPECT_EQ(HeightOf(page->Find("SignUp")), -100);
}

TEST_F(FormTest, KeysStandForTheKeyboardWhereADesktopPlaysAPhone) {
    phone.keyboard = std::make_unique<SoftKeyboard>();
    const Ref<GameObject> page =
        Make(R"({"rect": {"anchor": "fill"}, "FormRepos": {"targetFormPanels": ["SignIn"]}, "children": [
        {"name": "SignIn", "rect": {"at": [0, 40]}}]})");
    Input::Get().PressKey("Space");
    Advance(0.7);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 40 + 540) << "its height is unknown: half of the screen";
    Input::Get().PressKey("Right Alt");
    Advance(0.7);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 40);
}

TEST_F(FormTest, AFormRisesAsFarAsTheFieldThatIsTypedIntoNeeds) {
    const Ref<GameObject> form = Make(
        R"({"rect": {"size": [800, 1000]}, "FormRePos_KB": {"inputFields": ["Name", "Code"], "offsetHeight": 100}, "children": [
        {"name": "Name", "use": "controls/Field", "rect": {"anchor": "center", "at": [0, 300], "size": [400, 88]}},
        {"name": "Code", "use": "controls/Field", "rect": {"anchor": "center", "at": [0, -400], "size": [400, 88]}}]})");
    const auto heightWhileTyping = [&](const char* field) {
        if (field) form->Find(field)->GetComponent<InputField>()->Focus();
        phone.keyboardHeight = 400;
        Advance(0.5);
        const float height = HeightOf(form);
        phone.keyboardHeight = 0;
        if (field) form->Find(field)->GetComponent<InputField>()->EndEdit();
        Advance(0.5);
        EXPECT_NEAR(HeightOf(form), 0, 1);
        return height;
    };
    EXPECT_EQ(heightWhileTyping(nullptr), 0);
    EXPECT_NEAR(heightWhileTyping("Name"), 0, 1) << "high enough already";
    // The field's middle, less its height, is at 140 - 88. It must rise to 400 + 100: the keyboard and the offset.
    EXPECT_NEAR(heightWhileTyping("Code"), 448, 1);
}

TEST_F(FormTest, OnlyPhonesHaveSuchAKeyboard) {
    const Ref<GameObject> page =
        Make(R"({"rect": {"anchor": "fill"}, "FormRepos": {"targetFormPanels": ["SignIn"]}, "children": [
        {"name": "SignIn", "rect": {"at": [0, 40]}}]})");
    Services services;
    services.platform = &phone;
    Services::Replace(services);
    phone.keyboardHeight = 420;
    Advance(1);
    EXPECT_EQ(HeightOf(page->Find("SignIn")), 40);
}

}  // namespace
}  // namespace harvale
