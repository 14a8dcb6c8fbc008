// Measures the game's reminders on the full farm: an idle frame with and without `InAppComsHandler` and
// `InAppComManager`, and one check of all nudges, which the game makes every 5 s while the player is idle.

#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/nudges/Nudges.h"

namespace harvale {
namespace {

/// Starts the full farm and plays 6 s: by then all reminders wait for their time.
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

/// The clock stands still, so no reminder becomes due.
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
