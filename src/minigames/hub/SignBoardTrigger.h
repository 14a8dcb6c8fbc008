#pragma once
/// A sign on the own farm that leads to a mini-game: a tap on it opens the panel that the scene file names.
///
///     "SignBoardTrigger": {"panel": "FishingSignPanel"}
///
/// It needs a collider on the same object. On other farms the sign stays silent.

#include <string>

#include "production/scenery/Stand.h"

namespace harvale {

class SignBoardTrigger : public Stand {
    HARVALE_COMPONENT(SignBoardTrigger)
protected:
    bool AnswersHere() const override;
    void Open() override;

private:
    std::string panel;  ///< by its class
};

/// The signs of the three games, by which others find them.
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
