#pragma once
/// Shows how weeds are cleared. `WeedsController` chooses a weed and lets the player clear it. While the tour runs it
/// counts as a panel, so that nothing else opens.

#include "hud/tours/TabTour.h"

namespace harvale {

class WeedRemovalOnboarding : public SingletonMono<WeedRemovalOnboarding, TabTour> {
    HARVALE_COMPONENT(WeedRemovalOnboarding)
public:
    /// True only if the farm also has a name, no panel is open, and the player hasn't come by a link.
    bool IsDue() const override;

protected:
    void OnClaimed() override;
};

}  // namespace harvale
