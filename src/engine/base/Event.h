#pragma once
/// A list of handlers that any part of the game can subscribe to.

#include <cstdint>
#include <exception>
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace harvale {

/// Names one handler of an event, to remove it again.
using HandlerId = uint32_t;

/// Handlers are called in the order in which they were added, over a copy of the list: a handler may add, remove or
/// replace handlers, itself included, and the change counts from the next call on. A handler that throws is logged and
/// the others still run.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    HandlerId Add(Handler handler) {
        handlers.push_back({++lastId, std::move(handler)});
        return lastId;
    }
    void Remove(HandlerId id) {
        std::erase_if(handlers, [id](const Entry& e) { return e.id == id; });
    }
    void RemoveAll() { handlers.clear(); }
    bool Empty() const { return handlers.empty(); }

    void Raise(Args... args) const {
        if (handlers.empty()) return;
        const std::vector<Entry> now = handlers;
        for (const Entry& entry : now) {
            try {
                entry.handler(args...);
            } catch (const std::exception& error) {
                Log::Error("A handler failed: {}", error.what());
            }
        }
    }

private:
    struct Entry {
        HandlerId id;
        Handler handler;
    };
    std::vector<Entry> handlers;
    HandlerId lastId = 0;
};

}  // namespace harvale
