#pragma once
/// Where the player is on a way of several steps: those behind him have a check, the present one is marigold.
///
///     steps->Show(1);  // the second one
///
/// `controls/Steps` is its template; its children are `controls/Step`.

#include "engine/ui/Graphic.h"

namespace harvale {

class Steps : public Component {
    HARVALE_COMPONENT(Steps)
public:
    int Current() const { return current; }
    /// Counts from 0. The number of steps means that all are done.
    void Show(int step);

protected:
    void OnEnable() override { Show(current); }

private:
    void ShowStep(const GameObject& step, int place) const;

    int current = 0;
    Color reachedColor, laterColor;  ///< of the labels
};

}  // namespace harvale
