#pragma once
/// What the popup service asks of features above it. Each plugs itself in when it starts; until then nothing happens.

#include <functional>
#include <string>

#include "core/PopupMessage.h"
#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

struct PopupPorts {
    /// The tutorial speaks for itself: on the practice farm no message shows while it runs.
    std::function<bool()> isTutorialRunning = [] { return false; };
    /// The server allows action popups. Without it they show as toasts.
    std::function<bool()> areActionPopupsEnabled = [] { return false; };

    /// Back to the farm when the player is in the lobby.
    std::function<void()> leaveLobby = [] {};

    // The news panel keeps farm notices.
    std::function<void(const PopupMessage&)> addFarmNotification = [](const PopupMessage&) {};
    std::function<void(const FarmActionNotice&)> addFarmActionNotification = [](const FarmActionNotice&) {};
    std::function<void(Ref<GameObject> row)> removeFarmNotification = [](Ref<GameObject>) {};

    // Where the action buttons lead, besides panels that `PanelRegistry` knows.
    std::function<void(const std::string& assetId)> buyAsset = [](const std::string&) {};
    /// The account page of the player's profile, where an identity is verified.
    std::function<void()> openAccount = [] {};
    /// Opens sowing for the first land crop on the farm, or the barn when it only holds land.
    std::function<void()> growCrops = [] {};
    /// Opens feeding for the first shed with hungry animals.
    std::function<void()> feedAnimals = [] {};

    /// The player closed the stack of messages by tapping beside it.
    Event<> onCloseClickedInAppComs;
};

inline ProcessValue<PopupPorts> popupPorts;

}  // namespace harvale
