#pragma once
/// A menu that slides in from the right edge and out again. All its buttons close it, and so does a press beside it. A
/// slide that has begun is finished: what is asked for meanwhile is ignored.

#include "engine/scene/RectTransform.h"

namespace harvale {

class SideMenu : public Component {
    HARVALE_COMPONENT(SideMenu)
public:
    bool isOpen = false;  ///< from the beginning of the slide in to that of the slide out
    bool isOpening = false, isClosing = false;

    void Open();
    void Close();

protected:
    void OnStart() override;
    void OnFrame() override;
    virtual void OnOpened() {}
    /// `part` of the way in.
    virtual void OnSlide(float part) {}

    Needed<RectTransform> openPos;

private:
    void Slide();
    void CloseIfClickedOutside();
    void PlaceAt(float part);

    Needed<RectTransform> menuHolder;
    Needed<RectTransform> closePos;
    float fraction = 0;
    float swipingSpeed = 4;  // slides each second
};

}  // namespace harvale
