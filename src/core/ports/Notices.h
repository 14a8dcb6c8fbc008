#pragma once
/// What the game asks of the notifications that the device shows while the game is closed.

#include "core/ports/Port.h"

namespace harvale {

struct NoticesPort {
    /// True if price alerts are on. If the player has never chosen, the call switches them on.
    Port<bool()> arePriceAlertsOn{"arePriceAlertsOn", [] { return true; }};
    Port<void(bool isOn)> switchPriceAlerts{"switchPriceAlerts"};
};

inline NoticesPort noticesPort;

}  // namespace harvale
