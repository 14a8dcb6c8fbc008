#include "economy/shop/CardRow.h"

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CardRow, Component, view, backBtn, nextBtn, cardsAStep, timeOfTravel)

void CardRow::OnStart() {
    backBtn->onClick.Add([this] { Scroll(-cardsAStep); });
    nextBtn->onClick.Add([this] { Scroll(cardsAStep); });
}

void CardRow::OnFrame() {
    const float place = view->NormalizedPosition().x;
    constexpr float nearlyThere = 0.001F;
    backBtn->SetInteractable(Way() > 0 && place > nearlyThere);
    nextBtn->SetInteractable(Way() > 0 && place < 1 - nearlyThere);
}

float CardRow::Way() const {
    return view->content->Size().x - view->rect().Size().x;
}

void CardRow::ScrollToStart() {
    StopRoutine(gliding);
    view->SetNormalizedPosition({0, 1});
}

void CardRow::Scroll(float cards) {
    const Ref<GameObject> first = view->content->object().Child(0);
    if (!first || Way() <= 0) return;
    const float step = cards * first->rect()->Size().x / Way();
    RestartRoutine(gliding, Glide(Clamp01(view->NormalizedPosition().x + step)));
}

Routine CardRow::Glide(float target) {
    const float from = view->NormalizedPosition().x;
    const double start = Clock::Get().GameSeconds();
    float part = 0;
    while (part < 1) {
        co_await NextFrame();
        part = Clamp01(float(Clock::Get().GameSeconds() - start) / timeOfTravel);
        view->SetNormalizedPosition({Lerp(from, target, part), 1});
    }
}

}  // namespace harvale
