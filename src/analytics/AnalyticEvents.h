#pragma once
/// What `AnalyticsManager` reports, for the services that pass it on.

#include <string>
#include <vector>

#include "analytics/TransactionItem.h"
#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/json/JsonValue.h"

namespace harvale {

struct AnalyticEvents {
    /// The event's name and its parameters.
    static inline ProcessValue<Event<const std::string&, const JsonValue::Object&>> OnLogEvent;
    static inline ProcessValue<Event<const EconomyTransaction&>> OnLogTransactionEvent;
};

}  // namespace harvale
