#pragma once
/// Lets the player flick a toast upwards off the screen before it closes by itself.

#include "core/Flick.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Pointer.h"

namespace harvale {

class NotificationSwipe : public PointerTarget {
    HARVALE_COMPONENT(NotificationSwipe)
public:
    enum class NotificationState { IDLE, DEFAULT, UP };  ///< DEFAULT slides back, UP slides out

    bool isSwipeEnabled = false;
    /// Call it for each new toast. It also stops the slide-out of the previous one.
    void EnableSwipe();
    void DisableSwipe() { isSwipeEnabled = false; }

    bool TakesPresses() const override { return false; }
    bool TakesDrags() const override { return isSwipeEnabled && IsActiveAndEnabled(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void OnFrame() override;

private:
    void SlideTo(Vec2 target);

    Vec2 initialPosition{0};
    NotificationState notificationState = NotificationState::IDLE;
    Flick flick;
};

}  // namespace harvale
