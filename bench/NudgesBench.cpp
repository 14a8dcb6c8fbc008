// What the two engines of reminders cost on the full farm: in a frame in which neither has anything to do (the second
// figure is that frame without them), and when one looks through all that it could say, every 5 s.

#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/nudges/Nudges.h"

namespace harvale {
namespace {

/// Six seconds in, all reminders wait for their time.
class ReminderFixture : public benchmark::Fixture {
public:
    void SetUp(benchmark::State&) override {
        host = std::make_unique<TestHost>(TestHost::Options{.hasSession = true, .farm = "full_farm"});
        host->GoToFarm();
        host->Advance(6s);
    }
    void TearDown(benchmark::State&) override { host.reset(); }

protected:
    std::unique_ptr<TestHost> host;
};

/// The clock stands still, so nothing becomes due.
BENCHMARK_DEFINE_F(ReminderFixture, Frame)(benchmark::State& state) {
    if (state.range(0) == 0) {
        Scheduler::Get().StopAllOf(*InAppComsHandler::instance());
        Scheduler::Get().CancelCallsOf(*InAppComManager::instance());
    }
    for (auto _ : state) Scheduler::Get().RunFrame();
    state.counters["waiting"] = double(Scheduler::Get().Count());
}
BENCHMARK_REGISTER_F(ReminderFixture, Frame)->ArgName("reminders")->Arg(1)->Arg(0);

BENCHMARK_DEFINE_F(ReminderFixture, LookThroughNudges)(benchmark::State& state) {
    for (auto _ : state) {
        for (const Nudge& nudge : AllNudges()) benchmark::DoNotOptimize(CheckCondition(nudge));
    }
}
BENCHMARK_REGISTER_F(ReminderFixture, LookThroughNudges)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
