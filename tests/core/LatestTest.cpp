#include "core/Latest.h"

#include "core/CoreTest.h"

namespace harvale {
namespace {

using testing::ElementsAre;

/// Asks, and records the answers that still count when they arrive.
class Asker : public Component {
    HARVALE_COMPONENT(Asker)
public:
    template <class Holds>
    Task<> Ask(Promised<int> reply, Ref<Holds> held, std::vector<int>* counted) {
        const Latest::Turn turn = latest.Begin(held);
        const int answer = co_await reply;
        if (turn.Counts()) counted->push_back(answer);
    }
    Latest latest{*this};
};
HARVALE_DEFINE_COMPONENT(Asker, Component)

class LatestTest : public CoreTest {
protected:
    Ref<Button> MakeButton() {
        const Ref<GameObject> object = GameObject::Create("Button", canvas);
        object->AddComponent<RectTransform>();
        return object->AddComponent<Button>();
    }

    template <class Holds>
    void Ask(int reply, Ref<Holds> held) {
        harvale::Run(asker->Ask(replies[reply], held, &counted));
    }

    Ref<Asker> asker = Make<Asker>();
    Promised<int> replies[3];
    std::vector<int> counted;
};

TEST_F(LatestTest, OnlyTheLastRequestCountsInWhateverOrderTheyAreAnswered) {
    const Ref<Button> first = MakeButton(), second = MakeButton();
    Ask(0, first);
    Ask(1, second);
    EXPECT_FALSE(first->IsBusy());
    Ask(2, first);
    EXPECT_TRUE(first->IsBusy());
    EXPECT_FALSE(second->IsBusy());

    replies[0].Complete(0);
    EXPECT_TRUE(first->IsBusy()) << "the request before held the same button";
    replies[2].Complete(2);
    EXPECT_FALSE(first->IsBusy());
    replies[1].Complete(1);
    EXPECT_THAT(counted, ElementsAre(2));
}

TEST_F(LatestTest, NothingCountsOnceThePlayerHasGoneOnOrTheAskerIsGone) {
    const Ref<GameObject> cover = GameObject::Create("Cover", canvas);
    Ask(0, cover);
    EXPECT_TRUE(asker->latest.IsUnderWay());
    asker->latest.Drop();
    EXPECT_FALSE(asker->latest.IsUnderWay());
    EXPECT_FALSE(cover->IsActiveSelf());

    Ask(1, cover);
    GameObject::Destroy(asker->object());
    Frame();
    EXPECT_TRUE(cover->IsActiveSelf());
    for (const Promised<int>& reply : {replies[0], replies[1]}) reply.Complete(0);
    EXPECT_FALSE(cover->IsActiveSelf());
    EXPECT_THAT(counted, ElementsAre());
}

TEST_F(LatestTest, WhatSeveralRequestsHoldIsFreeAfterTheLastOne) {
    const Ref<Button> button = MakeButton();
    const Ref<GameObject> cover = GameObject::Create("Cover", canvas);
    std::optional<BusyButton> busy[2];
    std::optional<Cover> covers[2];
    for (int i : {0, 1}) busy[i].emplace(button), covers[i].emplace(cover);
    busy[0].reset(), covers[0].reset();
    EXPECT_TRUE(button->IsBusy());
    EXPECT_TRUE(cover->IsActiveSelf());
    GameObject::Destroy(cover);
    Frame();
    busy[1].reset(), covers[1].reset();
    EXPECT_FALSE(button->IsBusy());
}

}  // namespace
}  // namespace harvale
