#pragma once
/// What the game asks of the news panel, which keeps the farm's notices until the player has answered them or they are
/// out of date.

#include "core/PopupMessage.h"
#include "core/ports/Port.h"
#include "engine/base/Event.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

struct NewsPort {
    Port<void(const PopupMessage&)> addFarmNotification{"addFarmNotification"};
    Port<void(const FarmActionNotice&)> addFarmActionNotification{"addFarmActionNotification"};
    Port<void(Ref<GameObject> row)> removeFarmNotification{"removeFarmNotification"};
    /// Shows the stack of notices. False if the scene has none, or if it is empty.
    Port<bool()> showPopupStack{"showPopupStack"};
    Port<void()> hidePopupStack{"hidePopupStack"};
};

inline NewsPort newsPort;

/// Raised when the player closes the stack of notices by tapping beside it.
inline ProcessValue<Event<>> onCloseClickedInAppComs;

}  // namespace harvale
