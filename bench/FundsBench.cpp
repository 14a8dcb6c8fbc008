// How long the main thread is busy with a message of the price stream in which all markets have moved. The limit is 0.3
// ms.

#include <benchmark/benchmark.h>

#include "engine/text/Numbers.h"
#include "host/TestHost.h"
#include "server/records/Market.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

/// A message of the price stream with every price raised by the share `raise`: 0.01 is 1%.
std::string Message(double raise) {
    JsonValue::List tickers;
    for (const auto& [market, figures] : *LoadGameData::instance()->GetTickers()) {
        Ticker ticker = figures.ticker;
        ticker.market = market;
        ticker.last = NumberText(ParseNumber(ticker.last).value_or(1) * (1 + raise));
        ticker.price_change_percent = fmt::format("+{}%", raise * 100);
        tickers.push_back(Encode(ticker));
    }
    return JsonValue(JsonValue::Object{{"global.tickersapp", std::move(tickers)}}).ToJson();
}

void TakePriceMessage(benchmark::State& state) {
    TestHost host{{.hasSession = true}};
    host.UntilScene("GameScene");
    host.Advance(1s);
    const std::string messages[] = {Message(0.01), Message(0.02)};
    size_t count = 0;
    for (auto _ : state) MyFundsData::instance()->UpdateTickers(messages[count++ % 2]);
    state.counters["markets"] = double(LoadGameData::instance()->GetTickers()->size());
    state.counters["bytes"] = double(messages[0].size());
}
BENCHMARK(TakePriceMessage)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace harvale

BENCHMARK_MAIN();
