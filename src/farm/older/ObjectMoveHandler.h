#pragma once
/// An older way to tap and drag a farm object. A field asks which seeds it shall get; the others open their panels.
///
/// It switches off the `DragRotHandler` beside it, and has that one move the object and save its place.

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
