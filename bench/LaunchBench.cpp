// How long the main thread is busy with the largest reply of a start. The bar is 5 ms for 300 KB.

#include <benchmark/benchmark.h>

#include "engine/storage/Files.h"
#include "server/LaunchReader.h"

namespace harvale {
namespace {

/// The local server's launch data with enough animals to fill 300 KB.
std::string LargeReply() {
    JsonValue data = *JsonValue::Parse(*ReadFile(HARVALE_FOLDER "/localserver/data/launch.json"));
    JsonValue::List rules = data["feedConfigNew"].Items();
    const std::string rule = rules.at(0).ToJson();
    const size_t missing = 300'000 - data.ToJson().size();
    rules.insert(rules.end(), missing / (rule.size() + 1), rules.at(0));
    data.Set("feedConfigNew", std::move(rules));
    return JsonValue(JsonValue::Object{{"success", true}, {"data", std::move(data)}}).ToJson();
}

void DecodeLaunchData(benchmark::State& state) {
    const std::string reply = LargeReply();
    for (auto _ : state) {
        const std::optional<JsonValue> document = JsonValue::Parse(reply);
        const std::optional<LaunchData> launchData = ReadLaunchData((*document)["data"]);
        if (!launchData) state.SkipWithError("cannot be read");
        benchmark::DoNotOptimize(launchData);
    }
    state.counters["bytes"] = double(reply.size());
}
BENCHMARK(DecodeLaunchData)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
