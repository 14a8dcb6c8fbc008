#pragma once
/// Events that `AnalyticsManager` raises for the analytics services.

#include <string>
#include <vector>

#include "analytics/TransactionItem.h"
#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/json/JsonValue.h"

namespace harvale {

struct AnalyticEvents {
    /// Carries the event's name and its parameters.
    static inline ProcessValue<Event<const std::string&, const JsonValue::Object&>> OnLogEvent;
    static inline ProcessValue<Event<const EconomyTransaction&>> OnLogTransactionEvent;
};

}  // namespace harvale
