#pragma once
/// A list of handlers that any part of the game can subscribe to.

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/CatchAndLog.h"

namespace harvale {

/// Names one handler of an event, to remove it again.
using HandlerId = uint32_t;

/// Calls its handlers in the order in which they were added. A handler may add, remove or replace handlers, itself
/// included; the change counts from the next `Raise` on. A handler that throws is logged, and the others still run.
///
/// Components subscribe to events that may outlive them with `Listen(event, handler)`, which ends when the component is
/// destroyed.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    HandlerId Add(Handler handler) { return AddWhile({}, std::move(handler)); }
    /// Calls the handler only while `isWanted` returns true: for owners that may be destroyed before this `Event` is.
    HandlerId AddWhile(std::function<bool()> isWanted, Handler handler) {
        std::vector<Entry>& list = MutableHandlers();
        std::erase_if(list, [](const Entry& entry) { return !entry.IsWanted(); });
        list.push_back({++lastId, std::move(isWanted), std::move(handler)});
        return lastId;
    }
    void Remove(HandlerId id) {
        std::erase_if(MutableHandlers(), [id](const Entry& entry) { return entry.id == id; });
    }
    void RemoveAll() { handlers = nullptr; }
    bool Empty() const {
        return !handlers || std::none_of(handlers->begin(), handlers->end(), std::mem_fn(&Entry::IsWanted));
    }

    void Raise(Args... args) const {
        const std::shared_ptr<const std::vector<Entry>> now = handlers;
        if (!now) return;
        for (const Entry& entry : *now) {
            if (entry.IsWanted()) CatchAndLog("A handler", [&] { entry.handler(args...); });
        }
    }

private:
    struct Entry {
        HandlerId id;
        std::function<bool()> isWanted;  // empty: the handler is always wanted
        Handler handler;
        bool IsWanted() const { return !isWanted || isWanted(); }
    };

    /// The list of handlers, for changes. Copies it first while a `Raise` goes through it: that call keeps the handlers
    /// with which it began.
    std::vector<Entry>& MutableHandlers() {
        if (!handlers || handlers.use_count() > 1) {
            handlers =
                handlers ? std::make_shared<std::vector<Entry>>(*handlers) : std::make_shared<std::vector<Entry>>();
        }
        return *handlers;
    }

    std::shared_ptr<std::vector<Entry>> handlers;
    HandlerId lastId = 0;
};

}  // namespace harvale
