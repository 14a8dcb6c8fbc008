#pragma once
/// An older way to tap and drag a farm object. A tapped field asks which seeds it shall get; other objects open their
/// panels.
///
/// It switches off the `DragRotHandler` on the same object, but calls it to move the object and save its place.

#include "farm/placing/DragRotHandler.h"

namespace harvale {

class ObjectMoveHandler : public Component {
    HARVALE_COMPONENT(ObjectMoveHandler)
protected:
    void OnStart() override;
    void OnPress() override;
    void OnHold() override;
    void OnRelease() override;

private:
    void OpenPanel();

    bool isMovable = true;
    float clickDuration = 0.2F, longClickDuration = 0.5F;  ///< seconds
    float touchDelta = 16;                                 ///< pixels by which a finger may tremble in a tap

    Ref<DragRotHandler> mover;
    bool clicking = false;
    bool dragging = false;
    double totalDownTime = 0;
    Vec2 touchPosition{0};
};

}  // namespace harvale
