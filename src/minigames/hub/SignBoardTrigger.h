#pragma once
/// A sign on the player's own farm that leads to a mini-game: a tap opens the panel that the scene file names.
///
///     "FishingSignBoardTrigger": {"panel": "FishingSignPanel"}
///
/// It needs a collider on the same object. On other players' farms and on the practice farm, taps do nothing.

#include <string>

#include "production/scenery/Stand.h"

namespace harvale {

class SignBoardTrigger : public Stand {
    HARVALE_COMPONENT(SignBoardTrigger)
protected:
    bool IsTappable() const override;
    void Open() override;

private:
    std::string panel;  ///< class name of the panel
};

/// One class for each game's sign, so that tests can find it.
class FishingSignBoardTrigger : public SignBoardTrigger {
    HARVALE_COMPONENT(FishingSignBoardTrigger)
};
class SeedingSignBoardTrigger : public SignBoardTrigger {
    HARVALE_COMPONENT(SeedingSignBoardTrigger)
};
class WhackAMoleTrigger : public SignBoardTrigger {
    HARVALE_COMPONENT(WhackAMoleTrigger)
};

}  // namespace harvale
