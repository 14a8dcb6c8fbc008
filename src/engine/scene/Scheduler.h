#pragma once
/// Runs routines and delayed calls when they are due, in the order in which they were started.

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Coroutine.h"

namespace harvale {

class GameObject;

/// Identifies a delayed call.
using CallId = RoutineId;

class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    /// Starts a routine, which runs up to its first wait at once. On an inactive object, logs a line and starts
    /// nothing.
    RoutineId Start(Component& owner, Routine routine);
    /// Ends a routine. Its local variables are destroyed at once or, when the routine stops itself, as soon as it waits
    /// again.
    void Stop(RoutineId id);
    void StopAllOf(Component& owner);
    bool IsRunning(RoutineId id) const;

    /// Calls `call` after `seconds` of game time, then every `period` seconds when that is above 0. Goes on while the
    /// owner's object is hidden, and ends with the owner.
    CallId CallLater(Component& owner, double seconds, double period, std::function<void()> call);
    void CancelCall(CallId id);
    void CancelCallsOf(Component& owner);

    void RunFrame();
    void RunEndOfFrame();
    /// Number of coroutines and delayed calls in memory, for tests and benchmarks.
    size_t Count() const { return table.size() - freeIndexes.size(); }

    static Scheduler& Get();

private:
    friend class CoroutinePromise;
    friend void WaitNextFrame(CoroutinePromise&);
    friend void WaitEndOfFrame(CoroutinePromise&);
    friend void WaitSeconds(CoroutinePromise&, double, bool);
    friend void WaitUntil(CoroutinePromise&, Waiter::Test, void*);

    struct DelayedCall;
    struct Timer {
        double due;
        uint64_t order;
        RoutineId waiter;
        bool operator<(const Timer& other) const { return due != other.due ? due > other.due : order > other.order; }
    };
    struct Slot {
        Waiter* waiter = nullptr;
        uint32_t generation = 1;
    };
    /// Two lists of waiters that take turns: while one list runs, those that wait again join the other.
    struct Turns {
        std::vector<Waiter*> lists[2];
        int next = 0;
    };

    void Register(Waiter& waiter);
    void Unregister(Waiter& waiter);
    Waiter* Find(RoutineId id) const;
    Routine::promise_type* FindRoutine(RoutineId id) const;
    RoutineId IdOf(const Waiter& waiter) const { return {waiter.index, table[waiter.index].generation}; }
    static void Join(Turns& turns, Waiter& waiter);
    void AddTimer(Waiter& waiter, double seconds, bool isRealTime);
    void CallAgain(DelayedCall& call);
    void TakeDueTimers(std::vector<Timer>& timers, double now);
    static void SortByStart(std::vector<Waiter*>& due);
    static void RunTurn(Turns& turns);
    static void Resume(Routine::promise_type& routine);
    static void Free(Routine::promise_type& routine);

    std::vector<Slot> table;
    std::vector<uint32_t> freeIndexes;
    Turns frame, endOfFrame;
    std::vector<Timer> gameTimers, realTimers;
    std::vector<std::unique_ptr<DelayedCall>> calls;
    uint64_t lastOrder = 0;
};

}  // namespace harvale
