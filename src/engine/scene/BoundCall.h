#pragma once
/// An operation of some object that a scene file binds to an event: {"target": "ShopPanel", "call": "Close"}.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

struct BoundCall {
    Ref<GameObject> target;
    std::string call;
    JsonValue argument;
    HARVALE_RECORD(BoundCall, target, call, argument)

    /// Logs when the target is gone or has no such operation.
    void Invoke() const;
};

/// Runs all calls in their order. A call that fails is logged, and the others still run.
void InvokeAll(const std::vector<BoundCall>& calls);

}  // namespace harvale
