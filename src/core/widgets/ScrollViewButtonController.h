#pragma once
/// Two buttons that scroll a list on and back by a fixed share of its length.

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace harvale {

class ScrollViewButtonController : public Component {
    HARVALE_COMPONENT(ScrollViewButtonController)
public:
    /// Ignored while the list still moves. "Next" is to the right, or upwards.
    void ScrollNext() { Scroll(1); }
    void ScrollPrevious() { Scroll(-1); }

protected:
    void OnStart() override;

private:
    void Scroll(float direction);
    Routine SmoothScroll(float direction);
    float Position() const;
    void SetPosition(float position);

    Ref<Button> nextButton, prevButton;
    Ref<ScrollView> scrollRect;
    float scrollAmount = 0.1F;  ///< share of the scrollable length
    float smoothSpeed = 5;      ///< per second, as a multiple of the distance that is left
    bool isScrolling = false;
};

}  // namespace harvale
