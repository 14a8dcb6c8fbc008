#pragma once
/// Reports how the game is used. This default accepts everything and sends nothing.

#include <functional>
#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

class EngineAnalytics {
public:
    /// Gets "", or the reason of a failure. It is called on the main thread, at once or frames later.
    using Answer = std::function<void(const std::string& problem)>;

    virtual ~EngineAnalytics() = default;
    virtual void Start(const std::string& environment, Answer answer) {
        hasStarted = true;
        answer("");
    }
    virtual void CheckConsents(Answer answer) { answer(""); }
    virtual bool IsInitialised() const { return hasStarted; }
    virtual void SendEvent(const std::string& name, const JsonValue& parameters) {}
    virtual void SendTransaction(const JsonValue& transaction) {}
    /// Sends waiting events now.
    virtual void Flush() {}

private:
    bool hasStarted = false;
};

}  // namespace harvale
