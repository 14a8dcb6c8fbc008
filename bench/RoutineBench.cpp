// What 100,000 waiting routines cost in a frame.

#include <benchmark/benchmark.h>

#include "engine/scene/World.h"

namespace harvale {
namespace {

bool isAwaited = false;

class Waiting : public Component {
    HARVALE_COMPONENT(Waiting)
public:
    Routine ForTheNextFrame() {
        for (;;) co_await NextFrame();
    }
    Routine ForACondition() {
        co_await Until([] { return isAwaited; });
    }
    Routine ForSeconds() {
        for (;;) co_await Seconds(1000);
    }
};
HARVALE_DEFINE_COMPONENT(Waiting, Component)

void MeasureFrames(benchmark::State& state, Routine (Waiting::*routine)()) {
    World world;
    const Ref<Waiting> owner = GameObject::Create("Owner")->AddComponent<Waiting>();
    for (int i = 0; i < 100000; ++i) owner->StartRoutine((*owner.*routine)());
    for (auto _ : state) world.Frame(1.0 / 60);
}

BENCHMARK_CAPTURE(MeasureFrames, next_frame, &Waiting::ForTheNextFrame)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MeasureFrames, condition, &Waiting::ForACondition)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MeasureFrames, seconds, &Waiting::ForSeconds)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
