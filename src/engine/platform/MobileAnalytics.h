#pragma once
/// The analytics service of phones. This default accepts everything and sends nothing.

#include <functional>
#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

class MobileAnalytics {
public:
    virtual ~MobileAnalytics() = default;
    /// Calls `answer` on the main thread, with "available" when the service can be used.
    virtual void CheckDependencies(std::function<void(const std::string& status)> answer) { answer("available"); }
    /// An event has at most one parameter; "" for none.
    virtual void SendEvent(const std::string& name, const std::string& parameter = {}, const JsonValue& value = {}) {}
    virtual void SetUserProperty(const std::string& name, const std::string& value) {}
};

}  // namespace harvale
