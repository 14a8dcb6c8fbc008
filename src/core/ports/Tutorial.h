#pragma once
/// What the game asks of the guided tutorial on the practice farm, which holds the camera and the player's hands, and
/// of tours on his own.

#include <string>

#include "core/ports/Port.h"
#include "core/ports/ShownFarm.h"

namespace harvale {

class GameObject;

/// What the player has done. A step ends only with the deed that it waits for.
enum class TutorialDeed { Tapped, Placed, Sown, Watered, Harvested, Fed, Collected, Opened, Closed, Chosen, Ordered };

struct TutorialPort {
    /// This object of the farm answers taps: no tutorial or tour asks for something else.
    Port<bool(const GameObject& object)> mayTouch{"mayTouch", [](const GameObject&) { return true; }};
    /// While nobody answers, new players begin on their own farm.
    Port<bool()> isTutorialRunning{"isTutorialRunning"};
    /// `what` is an asset's id ("ocl"), or the name of the panel or control.
    Port<void(TutorialDeed deed, const std::string& what)> endTutorialStep{"endTutorialStep"};
    /// Shows new players round their own farm, once nothing else is asked.
    Port<void()> startIntro{"startIntro"};
};

inline TutorialPort tutorialPort;

/// The player stands on the practice farm and does what the tutorial asks for.
inline bool IsInTutorial() {
    return shownFarm == FarmType::ROSE_FARM && tutorialPort.isTutorialRunning();
}

}  // namespace harvale
