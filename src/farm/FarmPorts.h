#pragma once
/// What the farm scene asks of features above it. Each plugs itself in when it starts; until then the answers are
/// quiet.

#include <functional>

#include "core/ports/ShownFarm.h"
#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/AssetInfo.h"

namespace harvale {

struct FarmScenePorts {
    /// The guided tutorial plays on the practice farm and holds the camera and the player's hands.
    std::function<bool()> isTutorialRunning = [] { return false; };
    /// Its present step lets the player touch this object.
    std::function<bool(const GameObject& object)> mayTouchInTutorial = [](const GameObject&) { return true; };
    /// The player has done what the step asked for on the farm itself.
    std::function<void()> endTutorialStep = [] {};

    /// The player looks at the lobby, behind which the own farm stands.
    std::function<bool()> isInLobby = [] { return false; };
    std::function<void()> hideFloatingPanels = [] {};
    /// The own farm stands, and it has a name.
    std::function<void()> startWeeds = [] {};

    /// The window, between full screen and its own size.
    std::function<void()> toggleFullScreen = [] {};

    // --- Arranging the farm (placing/) ---

    /// Floating panels and the buttons at the lower edge make room for an object's menu, and come back after it.
    std::function<void(bool isMenuOpen)> makeRoomForMenu = [](bool) {};
    /// The player holds seeds: a tap or drag on the farm is meant for them.
    std::function<bool()> isSowing = [] { return false; };
    Event<GameObject&> onObjectTapped;

    // The server has stored an object of that kind, or has taken it from the farm.
    Event<const AssetInfo&> onObjectPlaced, onObjectSentBack;

    /// Nobody has collected what the water or power structure has made.
    std::function<bool(const GameObject& structure)> hasUnitsToCollect = [](const GameObject&) { return false; };
    std::function<int()> superheroHouseLevel = [] { return 0; };
    /// The superhero house can give up a level without sending anybody out of a room.
    std::function<bool()> canDowngradeHouse = [] { return false; };
    /// Structures and the superhero house stand for several units each, and stay when one comes or goes. While nobody
    /// can do that, the menu does not offer it.
    std::function<void(const AssetInfo&)> addUnit, takeUnitBack;
};

inline ProcessValue<FarmScenePorts> farmScenePorts;

/// The player stands on the practice farm and does what the tutorial asks for.
inline bool IsInTutorial() {
    return shownFarm == FarmType::ROSE_FARM && farmScenePorts->isTutorialRunning();
}

}  // namespace harvale
