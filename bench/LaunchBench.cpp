// How long the main thread takes to read the launch data, one of the largest replies when the game starts. The limit is
// 5 ms for 300 KB.

#include <benchmark/benchmark.h>

#include "../tests/server/LaunchSample.h"
#include "server/LaunchReader.h"

namespace harvale {
namespace {

/// The launch data with the rules of enough animals to fill 300 KB.
std::string LargeReply() {
    const std::string rule =
        R"({"assetId":"cow","takes":{"sun":[{"assetId":"cof","count":2}],"other":[{"assetId":"frf",)"
        R"("count":1.5}],"hibernation_fee":0.2},"gives":[{"extractId":"milk","count":3}],)"
        R"("feedTime":1440,"extractTime":1440,"netWorkDifficulty":1.25})";
    JsonValue data = *JsonValue::Parse(launchData);
    const size_t missing = 300'000 - data.ToJson().size();
    data.Set("feedConfigNew", JsonValue::List(missing / (rule.size() + 1) + 1, *JsonValue::Parse(rule)));
    return JsonValue(JsonValue::Object{{"success", true}, {"data", std::move(data)}}).ToJson();
}

void DecodeLaunchData(benchmark::State& state) {
    const std::string reply = LargeReply();
    for (auto _ : state) {
        const std::optional<JsonValue> document = JsonValue::Parse(reply);
        std::optional<LaunchData> read = ReadLaunchData((*document)["data"]);
        if (!read) state.SkipWithError("cannot be read");
        benchmark::DoNotOptimize(read);
    }
    state.counters["bytes"] = double(reply.size());
}
BENCHMARK(DecodeLaunchData)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
