#pragma once
/// A menu that slides in from the right edge and out again. All its buttons close it, and so does a press beside it.
/// While it slides, `Open` and `Close` do nothing.

#include "engine/scene/RectTransform.h"

namespace harvale {

class SideMenu : public Component {
    HARVALE_COMPONENT(SideMenu)
public:
    bool isOpen = false;  ///< true once it begins to slide in, false once it begins to slide out
    bool isOpening = false, isClosing = false;

    void Open();
    void Close();

protected:
    void OnStart() override;
    void OnFrame() override;
    virtual void OnOpened() {}
    /// Called whenever the menu is placed. `part` is 0 when it is closed, 1 when it is open.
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
