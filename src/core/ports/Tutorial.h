#pragma once
/// What the game asks of the guided tutorial on the practice farm, and of the tours on the player's own farm.

#include <string>

#include "core/ports/Port.h"
#include "core/ports/ShownFarm.h"

namespace harvale {

class GameObject;

/// What the player has done. A step ends only with the action that it waits for.
enum class TutorialAction { Tapped, Placed, Sown, Watered, Harvested, Fed, Collected, Opened, Closed, Chosen, Ordered };

struct TutorialPort {
    /// True if the player may tap this farm object. A tutorial or tour may allow only the object that it points at, or
    /// none.
    Port<bool(const GameObject& object)> mayTouch{"mayTouch", [](const GameObject&) { return true; }};
    /// True while the guided tutorial is running.
    Port<bool()> isTutorialRunning{"isTutorialRunning"};
    /// Ends the tutorial's current step if it waits for this action. `what` is an asset's id ("ocl"), or the name of
    /// the panel or control.
    Port<void(TutorialAction action, const std::string& what)> endTutorialStep{"endTutorialStep"};
    /// Starts the intro to the player's own farm if he hasn't seen it, once no panel or question is open.
    Port<void()> startIntro{"startIntro"};
};

inline TutorialPort tutorialPort;

/// True on the practice farm while the tutorial is running.
inline bool IsInTutorial() {
    return shownFarm == FarmType::ROSE_FARM && tutorialPort.isTutorialRunning();
}

}  // namespace harvale
