#pragma once
/// A sign on the own farm that leads to a mini-game: a tap on it opens the panel that the scene file names.
///
///     "SignBoardTrigger": {"panel": "FishingSignPanel"}
///
/// It needs a collider on the same object. On other farms the sign stays silent.

#include <string>

#include "engine/scene/GameObject.h"

namespace harvale {

class SignBoardTrigger : public Component {
    HARVALE_COMPONENT(SignBoardTrigger)
protected:
    void OnPress() override;
    void OnHold() override;
    void OnRelease() override;

private:
    std::string panel;      ///< by its class
    float touchDelta = 50;  ///< pixels that the finger may move; more is a drag of the camera
    bool onClick = false;   // the press is still a tap
    Vec2 touchPosition{0};  // where it began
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
