#pragma once
/// Runs frame routines and delayed calls, each in its moment of the frame and all in the order in which they were
/// started.

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Coroutine.h"

namespace harvale {

class GameObject;

/// Names a delayed call.
using CallId = RoutineId;

class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    /// Runs the routine up to its first wait, now. On an inactive object it logs a line and starts nothing.
    RoutineId Start(Component& owner, Routine routine);
    /// Ends it: its locals are freed at once, or, when it stops itself, as soon as it waits again.
    void Stop(RoutineId id);
    void StopAllOf(Component& owner);
    bool IsRunning(RoutineId id) const;

    /// Calls once after `seconds` of game time, then every `period` seconds when that is above 0. Goes on while the
    /// object is hidden and ends with the component.
    CallId CallLater(Component& owner, double seconds, double period, std::function<void()> call);
    void CancelCall(CallId id);
    void CancelCallsOf(Component& owner);

    void RunFrame();
    void RunEndOfFrame();
    /// Waiting routines and calls, for tests and benchmarks.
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
    /// Two lists that take turns: while one runs, whoever waits again joins the other.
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
