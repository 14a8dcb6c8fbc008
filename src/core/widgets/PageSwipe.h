#pragma once
/// Shows one of several pages side by side. They change by themselves until the player first swipes.
///
/// Put it on the strip that contains the pages. Each page is as wide as the strip's parent. `controls/Carousel` is its
/// template.

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace harvale {

class PageSwipe : public PointerTarget {
    HARVALE_COMPONENT(PageSwipe)
public:
    bool TakesDrags() const override { return IsActiveAndEnabled(); }
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void OnStart() override;

private:
    Routine AutoScroll();
    Routine ReturnToFirst();
    Routine SmoothMove();
    void GoTo(int page);
    void ShowPage(int page);
    void ColorIndicator(int page, Color color);

    float percentThreshold = 0.2F;  ///< the shortest swipe that turns a page, as a share of the screen's width
    int totalPages = 1;
    int currentPage = 1;  ///< counted from 1
    Color indicatorOnColor{0.7F, 1, 1}, indicatorOffColor{0.7F, 1, 1};
    Ref<GameObject> indicatorHolder;  ///< contains an image for each page
    bool autoScroll = true;           ///< until the first swipe
    bool SmoothMoveBool = false;      ///< on its way back to the first page
};

}  // namespace harvale
