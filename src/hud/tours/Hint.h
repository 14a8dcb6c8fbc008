#pragma once
/// A tour of a single sentence, which bounces until the player has read it.

#include "core/widgets/MoveBy.h"
#include "hud/tours/TabTour.h"

namespace harvale {

class Hint : public TabTour {
    HARVALE_COMPONENT(Hint)
protected:
    void OpenOnBoardScreen() override;
    /// The element that bounces.
    virtual MoveBy& Tooltip() const = 0;

private:
    Routine ShowTooltip();
};

/// Shows where to restore the health of a shed's weak animals.
class RestoreAnimalShedOnboarding : public SingletonMono<RestoreAnimalShedOnboarding, Hint> {
    HARVALE_COMPONENT(RestoreAnimalShedOnboarding)
protected:
    MoveBy& Tooltip() const override { return *feedbackTooltip; }

private:
    Needed<MoveBy> feedbackTooltip;
};

}  // namespace harvale
