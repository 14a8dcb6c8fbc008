#pragma once
/// Lets the player flick a card of the stack aside. Dragged slowly, it slides back to its place.

#include "core/Flick.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Pointer.h"

namespace harvale {

class PopupSwipe : public PointerTarget {
    HARVALE_COMPONENT(PopupSwipe)
public:
    enum class CardDirState { IDLE, DEFAULT, RIGHT, LEFT };  ///< DEFAULT slides back, RIGHT and LEFT slide out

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
    float WayOut() const;

    bool isSwipeEnabled = false;
    CardDirState cardDirState = CardDirState::IDLE;
    Vec2 initialPosition{0};
    Flick flick;
};

}  // namespace harvale
