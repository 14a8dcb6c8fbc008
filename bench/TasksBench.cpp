// How long `FindTasks` takes on a farm with 300 objects. The limit is 1 ms.

#include <benchmark/benchmark.h>

#include "farm/scene/FarmSetup.h"
#include "host/TestHost.h"
#include "lobby/tasks/FarmTasks.h"

namespace harvale {
namespace {

void FindTasksOfFullFarm(benchmark::State& state) {
    TestHost host{{.hasSession = true, .farm = "full_farm"}};
    host.GoToFarm();
    host.Advance(5s);
    for (auto _ : state) benchmark::DoNotOptimize(FindTasks());
    state.counters["objects"] = double(FarmSetup::instance()->GetAllActiveObjectsOnLand().size());
    state.counters["tasks"] = double(FindTasks().size());
}
BENCHMARK(FindTasksOfFullFarm)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
