#include "core/widgets/Steps.h"

#include <fmt/format.h>

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Steps, Component, current, reachedColor, laterColor)

namespace {

/// Returns null if the step has no such part: some have no label, or no line to the next step.
template <class T>
Ref<T> PartOf(const GameObject& step, std::string_view name) {
    const Ref<GameObject> part = step.FindDescendant(name);
    return part ? part->GetComponent<T>() : Ref<T>();
}

}  // namespace

void Steps::Show(int step) {
    current = step;
    int place = 0;
    for (const GameObject* child : object().children()) ShowStep(*child, place++);
}

void Steps::ShowStep(const GameObject& step, int place) const {
    const bool isDone = place < current;
    const std::string look = isDone ? "done" : place == current ? "now" : "";
    if (const Ref<Image> disc = PartOf<Image>(step, "Disc")) disc->state = look;
    if (const Ref<Image> line = PartOf<Image>(step, "Line")) line->state = look;
    if (const Ref<Image> check = PartOf<Image>(step, "Check")) check->object().SetActive(isDone);
    if (const Ref<Text> number = PartOf<Text>(step, "Number")) {
        number->SetText(isDone ? "" : fmt::format("{}", place + 1));
    }
    if (const Ref<Text> label = PartOf<Text>(step, "Label")) {
        label->SetColor(place > current ? laterColor : reachedColor);
    }
}

}  // namespace harvale
