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
    /// Turns until it hears of a prize, or is halted.
    void OnSpinClick();
    /// `atRest` is called once the wheel stands still.
    void SetAPIPrizeValue(int prize, std::function<void()> atRest);
    /// Stands still at once, wherever it is.
    void Halt();

protected:
    void OnFrame() override;

private:
    Routine SlowDown(float target, std::function<void()> atRest);
    void TurnTo(float degrees);

    Needed<GameObject> wheel;
    Needed<GameObject> pictures;  // its children stay upright
    Needed<GameObject> pointer;   // the pegs flick it
    Curve easing;                 // the way that is done, over the time

    float angle = 0;           // degrees that the wheel has turned to the left
    float multiplyerNumb = 0;  // how fast it is
    bool started = false;      // it still gathers speed
    RoutineId stopping;
};

}  // namespace harvale
