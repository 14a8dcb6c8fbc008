#pragma once
/// Lets the player flick a toast upwards out of the picture before its time is over.

#include "core/Flick.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Pointer.h"

namespace harvale {

class NotificationSwipe : public PointerTarget {
    HARVALE_COMPONENT(NotificationSwipe)
public:
    enum class NotificationState { IDLE, DEFAULT, UP };  ///< DEFAULT slides back, UP slides out

    bool isSwipeEnabled = false;
    /// For a toast that begins. It must not leave with the one before it, which may be sliding out.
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
