#include "onboarding/LostHelp.h"

#include "engine/base/Clock.h"

namespace harvale {

void LostHelp::Begin() {
    seenGoalAt = Clock::Get().GameSeconds();
    given = Help::None;
}

LostHelp::Help LostHelp::Watch(bool isLost) {
    constexpr double secondsUntilShownAgain = 2, secondsUntilTap = 4;
    const double now = Clock::Get().GameSeconds();
    if (!isLost) seenGoalAt = now;
    const double secondsLost = now - seenGoalAt;
    const Help due = secondsLost > secondsUntilTap          ? Help::OfferTap
                     : secondsLost > secondsUntilShownAgain ? Help::ShowAgain
                                                            : Help::None;
    if (due <= given) return Help::None;
    return given = due;
}

}  // namespace harvale
