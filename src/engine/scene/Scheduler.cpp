#include "engine/scene/Scheduler.h"

#include <algorithm>

#include "engine/base/CatchAndLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace harvale {

// --- Coroutine plumbing ----------------------------------------------------------------------------------------------

void LogUnhandled(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& thrown) {
        Log::Fault("An operation ended in error: {}", thrown.what());
    } catch (...) {
        Log::Fault("An operation ended in an unknown error");
    }
}

void LiveTasks::Link(std::coroutine_handle<> task) {
    self = task;
    next = first;
    if (first) first->previous = this;
    first = this;
}

void LiveTasks::Unlink() {
    if (previous) previous->next = next;
    if (next) next->previous = previous;
    if (first == this) first = next;
    previous = next = nullptr;
}

/// Destroys the detached tasks. All others are owned by one of these, and go with it.
void LiveTasks::DestroyAll() {
    for (LiveTasks* task = first; task;) {
        if (task->isDetached) {
            task->self.destroy();
            task = first;
        } else {
            task = task->next;
        }
    }
}

CoroutinePromise::CoroutinePromise() {
    fire = [](Waiter& waiter) { static_cast<CoroutinePromise&>(waiter).handle.resume(); };
    Scheduler::Get().Register(*this);
}

CoroutinePromise::~CoroutinePromise() {
    Scheduler::Get().Unregister(*this);
    if (component) Unpin(*component);
}

void WaitNextFrame(CoroutinePromise& promise) {
    promise.test = nullptr;
    Scheduler::Join(Scheduler::Get().frame, promise);
}

void WaitEndOfFrame(CoroutinePromise& promise) {
    promise.test = nullptr;
    Scheduler::Join(Scheduler::Get().endOfFrame, promise);
}

void WaitSeconds(CoroutinePromise& promise, double seconds, bool isRealTime) {
    promise.test = nullptr;
    Scheduler::Get().AddTimer(promise, seconds, isRealTime);
}

void WaitUntil(CoroutinePromise& promise, Waiter::Test test, void* argument) {
    promise.test = test;
    promise.testArgument = argument;
    Scheduler::Join(Scheduler::Get().frame, promise);
}

bool Ended::await_ready() const noexcept {
    return !Scheduler::Get().IsRunning(id);
}

// --- Waiters ---------------------------------------------------------------------------------------------------------

struct Scheduler::DelayedCall : Waiter {
    Component* owner = nullptr;
    double due = 0, period = 0;
    std::function<void()> call;
    bool isRunning = false;
    bool isCancelled = false;
};

Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

Scheduler& Scheduler::Get() {
    // Never destroyed: coroutines that a closing program still holds unregister from it.
    static Scheduler& scheduler = *new Scheduler;
    return scheduler;
}

void Scheduler::Register(Waiter& waiter) {
    if (freeIndexes.empty()) {
        waiter.index = uint32_t(table.size());
        table.emplace_back();
    } else {
        waiter.index = freeIndexes.back();
        freeIndexes.pop_back();
    }
    table[waiter.index].waiter = &waiter;
    waiter.order = ++lastOrder;
}

void Scheduler::Unregister(Waiter& waiter) {
    if (waiter.list) (*waiter.list)[waiter.place] = nullptr;
    Slot& slot = table[waiter.index];
    slot.waiter = nullptr;
    ++slot.generation;
    freeIndexes.push_back(waiter.index);
}

Waiter* Scheduler::Find(RoutineId id) const {
    const bool isAlive = id.generation != 0 && id.index < table.size() && table[id.index].generation == id.generation;
    return isAlive ? table[id.index].waiter : nullptr;
}

void Scheduler::Join(Turns& turns, Waiter& waiter) {
    waiter.list = &turns.lists[turns.next];
    waiter.place = uint32_t(waiter.list->size());
    waiter.list->push_back(&waiter);
}

void Scheduler::AddTimer(Waiter& waiter, double seconds, bool isRealTime) {
    const double now = isRealTime ? Clock::Get().RealSeconds() : Clock::Get().GameSeconds();
    auto& timers = isRealTime ? realTimers : gameTimers;
    // Makes timers due a little earlier: a sum of frame times may fall short of a whole second by a rounding error.
    timers.push_back({now + seconds - 1e-9, waiter.order, IdOf(waiter)});
    std::push_heap(timers.begin(), timers.end());
}

void Scheduler::TakeDueTimers(std::vector<Timer>& timers, double now) {
    while (!timers.empty() && timers.front().due <= now) {
        if (Waiter* waiter = Find(timers.front().waiter)) Join(frame, *waiter);
        std::pop_heap(timers.begin(), timers.end());
        timers.pop_back();
    }
}

void Scheduler::RunFrame() {
    TakeDueTimers(gameTimers, Clock::Get().GameSeconds());
    TakeDueTimers(realTimers, Clock::Get().RealSeconds());
    RunTurn(frame);
}

void Scheduler::RunEndOfFrame() {
    RunTurn(endOfFrame);
}

/// Sorts waiters by their start, if needed: mostly they are in order, with null for those that were stopped.
void Scheduler::SortByStart(std::vector<Waiter*>& due) {
    uint64_t last = 0;
    bool isSorted = true;
    for (const Waiter* waiter : due) {
        if (!waiter) continue;
        isSorted &= waiter->order > last;
        last = waiter->order;
    }
    if (isSorted) return;
    std::erase(due, nullptr);
    std::sort(due.begin(), due.end(), [](const Waiter* a, const Waiter* b) { return a->order < b->order; });
    for (size_t i = 0; i < due.size(); ++i) due[i]->place = uint32_t(i);
}

void Scheduler::RunTurn(Turns& turns) {
    std::vector<Waiter*>& due = turns.lists[turns.next];
    turns.next = 1 - turns.next;
    SortByStart(due);
    for (size_t i = 0; i < due.size(); ++i) {
        Waiter* waiter = due[i];
        if (!waiter) continue;
        waiter->list = nullptr;
        if (waiter->test && !waiter->test(waiter->testArgument))
            Join(turns, *waiter);
        else
            waiter->fire(*waiter);
    }
    due.clear();
}

// --- Routines --------------------------------------------------------------------------------------------------------

Routine::promise_type* Scheduler::FindRoutine(RoutineId id) const {
    Waiter* waiter = Find(id);
    return waiter ? static_cast<Routine::promise_type*>(static_cast<CoroutinePromise*>(waiter)) : nullptr;
}

RoutineId Scheduler::Start(Component& owner, Routine routine) {
    if (!owner.IsObjectActive()) {
        Log::Warning("A routine cannot start on {}: its object is inactive", owner.type().name);
        return {};
    }
    auto& promise = std::exchange(routine.handle, {}).promise();
    promise.fire = [](Waiter& waiter) {
        Resume(static_cast<Routine::promise_type&>(static_cast<CoroutinePromise&>(waiter)));
    };
    // Keeps the owner's memory until the routine ends: the routine may destroy its owner.
    Pin(*(promise.owner = &owner));
    promise.nextOfOwner = owner.routines;
    if (owner.routines) owner.routines->previousOfOwner = &promise;
    owner.routines = &promise;
    const RoutineId id = IdOf(promise);
    Resume(promise);
    return id;
}

void Scheduler::Resume(Routine::promise_type& routine) {
    routine.isRunning = true;
    routine.handle.resume();
    routine.isRunning = false;
    if (routine.error) LogUnhandled(routine.error);
    if (routine.isStopped || routine.handle.done()) Free(routine);
}

void Scheduler::Free(Routine::promise_type& routine) {
    Component& owner = *routine.owner;
    if (routine.previousOfOwner)
        routine.previousOfOwner->nextOfOwner = routine.nextOfOwner;
    else
        owner.routines = routine.nextOfOwner;
    if (routine.nextOfOwner) routine.nextOfOwner->previousOfOwner = routine.previousOfOwner;
    routine.handle.destroy();
    Unpin(owner);
}

void Scheduler::Stop(RoutineId id) {
    Routine::promise_type* routine = FindRoutine(id);
    if (!routine) return;
    if (routine->isRunning)
        routine->isStopped = true;
    else
        Free(*routine);
}

void Scheduler::StopAllOf(Component& owner) {
    // The running routine stays linked until it waits; all others go at once. A freed routine may stop others in turn.
    for (auto* routine = owner.routines; routine;) {
        if (routine->isRunning) {
            routine->isStopped = true;
            routine = routine->nextOfOwner;
        } else {
            Free(*routine);
            routine = owner.routines;
            while (routine && routine->isRunning) routine = routine->nextOfOwner;
        }
    }
}

bool Scheduler::IsRunning(RoutineId id) const {
    const Routine::promise_type* routine = FindRoutine(id);
    return routine && !routine->isStopped;
}

// --- Delayed calls ---------------------------------------------------------------------------------------------------

CallId Scheduler::CallLater(Component& owner, double seconds, double period, std::function<void()> call) {
    auto& delayed = *calls.emplace_back(std::make_unique<DelayedCall>());
    delayed.owner = &owner;
    delayed.due = Clock::Get().GameSeconds() + seconds;
    delayed.period = period;
    delayed.call = std::move(call);
    delayed.fire = [](Waiter& waiter) {
        auto& self = static_cast<DelayedCall&>(waiter);
        self.isRunning = true;
        CatchAndLog("A delayed call", self.call);
        self.isRunning = false;
        Scheduler& scheduler = Get();
        if (self.period > 0 && !self.isCancelled)
            scheduler.CallAgain(self);
        else
            scheduler.CancelCall(scheduler.IdOf(self));
    };
    Register(delayed);
    AddTimer(delayed, seconds, false);
    return IdOf(delayed);
}

/// Plans the next call, counted from when this one was due: otherwise the period would grow by half a frame on average.
/// Of the calls that a long frame has missed, only one is made up for.
void Scheduler::CallAgain(DelayedCall& call) {
    const double now = Clock::Get().GameSeconds();
    call.due = std::max(call.due + call.period, now);
    AddTimer(call, call.due - now, false);
}

void Scheduler::CancelCall(CallId id) {
    Waiter* waiter = Find(id);
    const auto found = std::find_if(calls.begin(), calls.end(), [&](const auto& call) { return call.get() == waiter; });
    if (!waiter || found == calls.end()) return;
    if ((*found)->isRunning) {
        (*found)->isCancelled = true;
        return;
    }
    Unregister(*waiter);
    calls.erase(found);
}

void Scheduler::CancelCallsOf(Component& owner) {
    for (size_t i = calls.size(); i-- > 0;) {
        if (i < calls.size() && calls[i]->owner == &owner) CancelCall(IdOf(*calls[i]));
    }
}

}  // namespace harvale
