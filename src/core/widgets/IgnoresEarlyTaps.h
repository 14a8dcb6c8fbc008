#pragma once
/// Ignores taps and keys at first, on notices and screens that appear by themselves, such as the end of a round. The
/// player may still be tapping something that was there before, and would answer a question that he hasn't read.
/// After 1.7 s, all taps count.
///
///     "Frame": {"IgnoresEarlyTaps": {}}
///
/// Put it on the part in front of the shade: the shade still keeps taps from the rest of the screen.

#include "engine/scene/Component.h"

namespace harvale {

class IgnoresEarlyTaps : public Component {
    HARVALE_COMPONENT(IgnoresEarlyTaps)
protected:
    void OnEnable() override { StartRoutine(Wait()); }

private:
    Routine Wait();
};

}  // namespace harvale
