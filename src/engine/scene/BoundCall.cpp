#include "engine/scene/BoundCall.h"

#include "engine/base/CatchAndLog.h"
#include "engine/base/Log.h"

namespace harvale {

void BoundCall::Invoke() const {
    if (!target)
        Log::Warning("{} is bound to an object that is gone", call);
    else if (!target->SendMessage(call, argument))
        Log::Warning("{} has no operation {}", target->name(), call);
}

void InvokeAll(const std::vector<BoundCall>& calls) {
    const std::vector<BoundCall> now = calls;
    for (const BoundCall& bound : now) CatchAndLog(bound.call, [&] { bound.Invoke(); });
}

}  // namespace harvale
