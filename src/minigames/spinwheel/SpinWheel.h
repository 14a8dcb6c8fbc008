#pragma once
/// The wheel itself: it gathers speed until the prize is known, then slows down and comes to rest with that prize under
/// the pointer. Slot 0 lies on top, the others follow clockwise.
///
///     wheel->OnSpinClick();
///     wheel->SetAPIPrizeValue(3, [this] { ShowPrize(); });

#include <functional>

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class SpinWheel : public SingletonMono<SpinWheel> {
    HARVALE_COMPONENT(SpinWheel)
public:
    /// Starts to turn, and goes on until `SetAPIPrizeValue` or `Halt` is called.
    void OnSpinClick();
    /// Slows the wheel down until it stops at the slot `prize`, then calls `atRest`.
    void SetAPIPrizeValue(int prize, std::function<void()> atRest);
    /// Stops the wheel at once, at any angle.
    void Halt();

protected:
    void OnFrame() override;

private:
    Routine SlowDown(float target, std::function<void()> atRest);
    void TurnTo(float degrees);

    Needed<GameObject> wheel;
    Needed<GameObject> pictures;  // its children stay upright
    Needed<GameObject> pointer;   // turns a bit when a peg passes
    Curve easing;                 // share of the way, by the share of the time, while the wheel slows down

    float angle = 0;           // degrees that the wheel has turned to the left
    float multiplyerNumb = 0;  // speed; 1 is 60 degrees a second
    bool started = false;      // the wheel turns, and no prize is known yet
    RoutineId stopping;
};

}  // namespace harvale
