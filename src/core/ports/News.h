#pragma once
/// The news panel keeps notices of the farm that nobody has read yet.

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
    /// The stack of cards. False when the scene has none or it is empty.
    Port<bool()> showPopupStack{"showPopupStack"};
    Port<void()> hidePopupStack{"hidePopupStack"};
};

inline NewsPort newsPort;

/// The player closed the stack of messages by tapping beside it.
inline ProcessValue<Event<>> onCloseClickedInAppComs;

}  // namespace harvale
