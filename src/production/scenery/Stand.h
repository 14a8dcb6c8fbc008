#pragma once
/// Something by the wayside that opens a panel or a page when it is tapped. A finger that moves on drags the camera and
/// opens nothing.

#include "engine/scene/GameObject.h"

namespace harvale {

class Stand : public Component {
    HARVALE_COMPONENT(Stand)
protected:
    virtual bool IsTappable() const = 0;  ///< true if the stand can be tapped on the shown farm
    virtual void Open() = 0;

    void OnPress() override;
    void OnHold() override;
    void OnRelease() override;

private:
    float touchDelta = 50;  // pixels that a finger may move in a tap, as it is never still
    bool clicking = false;
    Vec2 touchPosition{0};
};

}  // namespace harvale
