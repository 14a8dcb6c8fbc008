#pragma once
/// Shows how weeds are cleared. The weeds themselves do their part (crops_animals/weeds/WeedsController.h). While it
/// runs it counts as a panel: nothing else opens.

#include "hud/tours/TabTour.h"

namespace harvale {

class WeedRemovalOnboarding : public SingletonMono<WeedRemovalOnboarding, TabTour> {
    HARVALE_COMPONENT(WeedRemovalOnboarding)
public:
    /// Only for who has a farm with a name, came by himself and has nothing else open.
    bool IsDue() const override;

protected:
    void OnClaimed() override;
};

}  // namespace harvale
