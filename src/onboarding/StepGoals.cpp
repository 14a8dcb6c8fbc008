#include "onboarding/StepGoals.h"

#include "farm/placing/FarmCard.h"

namespace harvale {

/// Highlights an open card as a whole. Only the hand points at the element in it.
Spotlight::Goals StepGoals::Find() {
    Spotlight::Goals goals;
    const Ref<GameObject> card = FarmCard::Shown();
    if (card) goals.bright.push_back(card);
    for (const Ref<GameObject>& point : points.Find()) {
        goals.hand = point;
        if (!card) goals.bright.push_back(point);
    }
    if (highlightedObject) goals.bright.push_back(highlightedObject);
    if (!card && !goals.hand) goals.hand = highlightedObject;
    return goals;
}

}  // namespace harvale
