#pragma once
/// Shows how far the player is in a process of several steps: finished steps have a check, the current one is
/// highlighted.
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
    /// `step` is the current one, counted from 0. The number of steps marks all as done.
    void Show(int step);

protected:
    void OnEnable() override { Show(current); }

private:
    void ShowStep(const GameObject& step, int place) const;

    int current = 0;
    Color reachedColor, laterColor;  ///< colours of the labels
};

}  // namespace harvale
