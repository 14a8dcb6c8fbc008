#include "core/PanelAnimator.h"

#include "core/CoreTest.h"
#include "core/Panel.h"
#include "core/PlatformMaintenancePanel.h"
#include "engine/base/Random.h"

namespace harvale {
namespace {

struct PanelAnimatorTest : CoreTest {
    Ref<GameObject> holder = MakeHolder();
    PanelAnimator& animator = *holder->GetComponent<PanelAnimator>();
    CanvasGroup& group = *holder->GetComponent<CanvasGroup>();

    Ref<GameObject> MakeHolder() {
        const Ref<GameObject> made = GameObject::Create("Holder", canvas);
        made->AddComponent<CanvasGroup>();
        made->AddComponent<PanelAnimator>();
        made->SetActive(false);
        return made;
    }
    float Size() const { return holder->transform.LocalScale().x; }
};

TEST_F(PanelAnimatorTest, OpensAndCloses) {
    animator.Show(holder);
    EXPECT_LT(Size(), 0.1F);
    Advance(0.25);
    EXPECT_FALSE(animator.panelOpened());
    Advance(0.11);
    EXPECT_TRUE(animator.panelOpened());
    EXPECT_EQ(Size(), 1);
    EXPECT_EQ(group.alpha, 1);

    animator.Hide(holder);
    Advance(0.15);
    EXPECT_LT(Size(), 0.8F);
    EXPECT_TRUE(group.isLeaving) << "a second tap on what has closed it does nothing";
    animator.Hide(holder);
    Advance(0.12);
    EXPECT_FALSE(holder->IsActive());
    EXPECT_FALSE(animator.panelOpened());
    EXPECT_EQ(Size(), 1);
}

TEST_F(PanelAnimatorTest, WorksWhileTheGameIsPaused) {
    Clock::Get().SetTimeScale(0);
    animator.Show(holder);
    Advance(0.4);
    EXPECT_TRUE(animator.panelOpened());
    EXPECT_EQ(Size(), 1);
    animator.Hide(holder);
    Advance(0.3);
    EXPECT_FALSE(holder->IsActive());
    Clock::Get().SetTimeScale(1);
}

TEST_F(PanelAnimatorTest, NoTapIsLost) {
    // Opens the panel again while it is closing, just after it has closed, and after other code has hidden it.
    for (const double pause : {0.02, 0.1, 0.24, 0.3}) {
        animator.Show(holder);
        Advance(0.4);
        ASSERT_TRUE(animator.panelOpened()) << pause;
        animator.Hide(holder);
        Advance(pause);
        animator.Show(holder);
        Advance(0.4);
        EXPECT_TRUE(animator.panelOpened()) << pause;
        EXPECT_TRUE(holder->IsActive()) << pause;
        EXPECT_FALSE(group.isLeaving) << pause;
        holder->SetActive(false);  // as other code does, without an animation
    }
}

TEST_F(PanelAnimatorTest, APanelMayCloseWhileItStillOpens) {
    animator.Show(holder);
    Advance(0.2);
    const float size = Size();
    animator.Hide(holder);
    EXPECT_LE(Size(), size) << "from where it is";
    animator.Hide(holder);
    Advance(0.27);
    EXPECT_FALSE(holder->IsActive());
    animator.Show(holder);
    Advance(0.4);
    EXPECT_TRUE(animator.panelOpened());
    EXPECT_EQ(Size(), 1);
}

TEST_F(PanelAnimatorTest, APanelOnAHiddenPageDoesNotComeBackWithIt) {
    const Ref<GameObject> page = GameObject::Create("Page", canvas);
    holder->SetParent(page);
    for (const double shown : {0.1, 0.4}) {
        animator.Show(holder);
        Advance(shown);
        page->SetActive(false);
        animator.Hide(holder);
        page->SetActive(true);
        EXPECT_FALSE(holder->IsActive()) << shown;
        animator.Show(holder);
        Advance(0.4);
        EXPECT_TRUE(animator.panelOpened()) << shown;
        animator.Hide(holder);
        Advance(0.3);
    }
}

TEST_F(PanelAnimatorTest, APageThatGoesWhileAPanelMovesBringsItBackWholeOrNotAtAll) {
    const Ref<GameObject> page = GameObject::Create("Page", canvas);
    holder->SetParent(page);
    const auto hideAndShowPage = [&] {
        Advance(0.1);
        page->SetActive(false);
        page->SetActive(true);
    };
    animator.Show(holder);
    hideAndShowPage();
    EXPECT_EQ(Size(), 1);
    EXPECT_EQ(group.alpha, 1);

    animator.Hide(holder);
    hideAndShowPage();
    EXPECT_FALSE(holder->IsActive());
    EXPECT_FALSE(group.isLeaving);

    animator.Show(holder);
    Advance(0.4);
    EXPECT_TRUE(animator.panelOpened());
    EXPECT_TRUE(holder->IsActive());
}

TEST_F(PanelAnimatorTest, WhateverHappensAroundItAPanelEndsWholeOrHidden) {
    const Ref<GameObject> book = GameObject::Create("Book", canvas), page = GameObject::Create("Page", book);
    const auto text = R"({"name": "Question", "Panel": {}, "children": [{"use": "core/Popup"}]})";
    const Ref<Panel> panel = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(text)), page)->GetComponent<Panel>();
    const Ref<GameObject> popup = panel->object().Find("Holder"), frame = popup->Find("Frame");
    Random chance(7);
    for (int round = 0; round < 200; ++round) {
        for (int action = 0; action < 8; ++action) {
            const Ref<GameObject> around = chance.Range(0, 2) ? book : page;
            const std::function<void()> actions[] = {
                [&] { panel->Open(); },
                [&] { panel->Close(); },
                [&] { around->SetActive(!around->IsActiveSelf()); },
                [&] { Advance(chance.Range(0.0F, 0.4F)); },
            };
            actions[chance.Range(0, 4)]();
        }
        book->SetActive(true);
        page->SetActive(true);
        Advance(0.5);
        ASSERT_EQ(popup->IsActive(), panel->isOpened) << round;
        ASSERT_EQ(frame->transform.LocalScale().x, 1) << round;
        ASSERT_FALSE(popup->GetComponent<CanvasGroup>()->isLeaving) << round;
        if (panel->isOpened) ASSERT_EQ(popup->GetComponent<CanvasGroup>()->alpha, 1) << round;
    }
}

TEST_F(PanelAnimatorTest, PanelsAreBuiltOnTheirTemplate) {
    const auto text = R"({"name": "ShopHolder", "use": "core/Panel", "text": "Shop", "children": [{"name": "Goods"}]})";
    const Ref<GameObject> shop = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(text)), canvas);
    EXPECT_TRUE(shop->Find("Frame/Body/Goods"));
    EXPECT_FALSE(shop->IsActive());
    shop->Find("Frame")->GetComponent<PanelAnimator>()->Show(shop);
    Advance(0.1);
    EXPECT_LT(shop->GetComponent<CanvasGroup>()->alpha, 0.9F);
    EXPECT_EQ(shop->transform.LocalScale().x, 1) << "the shade keeps its size";
    Advance(0.3);
    EXPECT_EQ(shop->GetComponent<CanvasGroup>()->alpha, 1);
}

TEST_F(PanelAnimatorTest, APausedFeatureSaysSo) {
    const Ref<GameObject> view = MakeView("core/PausedPopup");
    PlatformMaintenancePanel& panel = *PlatformMaintenancePanel::instance();
    panel.UpdatePopupHeaderWithFeatureName("Visit a farm");
    panel.Open();
    Advance(0.4);
    EXPECT_EQ(TextOf(view, "Title"), "Visit a farm is paused");
    const Ref<Button> okay = view->FindDescendant("OkayButton")->GetComponent<Button>();
    okay->Press();
    okay->Press();
    Advance(0.3);
    EXPECT_FALSE(view->Find("Holder")->IsActive());
    panel.Open();
    Advance(0.4);
    EXPECT_TRUE(view->Find("Holder")->IsActive());
}

}  // namespace
}  // namespace harvale
