#pragma once
/// What the game asks of notices that come while it is closed.

#include "core/ports/Port.h"

namespace harvale {

struct NoticesPort {
    /// The player wants to hear of prices. Who was never asked does from now on.
    Port<bool()> arePriceAlertsOn{"arePriceAlertsOn", [] { return true; }};
    Port<void(bool isOn)> switchPriceAlerts{"switchPriceAlerts"};
};

inline NoticesPort noticesPort;

}  // namespace harvale
