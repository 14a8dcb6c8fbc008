#include "onboarding/StepGoals.h"

#include "engine/base/Clock.h"
#include "engine/host/Address.h"
#include "engine/host/ElementReader.h"
#include "engine/ui/Controls.h"
#include "farm/placing/FarmCard.h"

namespace harvale {
namespace {

/// The control on which a found text stands.
Ref<GameObject> FindControl(const std::string& address) {
    const Ref<GameObject> found = Address::Find(address).object;
    const Ref<Control> control = found ? found->GetComponentInParent<Control>() : Ref<Control>();
    return control ? Ref<GameObject>(control->object()) : found;
}

}  // namespace

void StepGoals::SetPoints(const std::vector<std::string>& addresses) {
    points.clear();
    for (const std::string& address : addresses) points.push_back({address, {}});
    lookAgainAt = 0;
}

/// Not in each frame: it looks through all elements. What a list hides comes into view.
void StepGoals::LookForPoints() {
    constexpr double secondsBetweenLooks = 0.25;
    const double now = Clock::Get().GameSeconds();
    if (now < lookAgainAt) return;
    lookAgainAt = now + secondsBetweenLooks;
    for (Point& point : points) {
        if (!point.element || !IsVisible(*point.element)) point.element = FindControl(point.address);
        const Ref<ScrollView> list = point.element ? point.element->GetComponentInParent<ScrollView>() : nullptr;
        if (list) list->Reveal(*point.element->rect());
    }
}

/// A card covers what is pointed at in it.
Spotlight::Goals StepGoals::Find() {
    LookForPoints();
    Spotlight::Goals goals;
    const Ref<GameObject> card = FarmCard::Shown();
    if (card) goals.bright.push_back(card);
    for (const Point& point : points) {
        if (!point.element || !IsVisible(*point.element)) continue;
        goals.hand = point.element;
        if (!card) goals.bright.push_back(point.element);
    }
    if (highlightedObject) goals.bright.push_back(highlightedObject);
    if (!card && !goals.hand) goals.hand = highlightedObject;
    return goals;
}

}  // namespace harvale
