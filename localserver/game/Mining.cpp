// Extracts and goods become the token; the token and energy become pro assets. Every run takes its time.

#include <fmt/format.h>

#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver::mining {
namespace {

// A higher value makes extracts yield less and makes all token runs last longer. Pro asset runs
// only report it.
double Difficulty() {
    return SeedData("mining")["difficulty"].Number();
}

// Compares the two times as text, which works only while both are written in a form that sorts in
// time order. A run counts as ended at the very moment of its end time.
bool HasEnded(const World& world, const Json& run, std::string_view member) {
    return run[member].Text() <= world.time.Text();
}

// Keeps four decimals: 1.23456 becomes 12345.6, then 12346, then 1.2346. `Player::Count` rounds to
// four decimals too.
double Rounded(double amount) {
    return std::round(amount * 1e4) / 1e4;
}

/// A run in the form in which the game gets all conversions.
Json Conversion(const Json& run, const char* action) {
    // The state stays "in-progress" even for a run that is over or has just been collected, so
    // `endAt` and `action` have to tell these apart. Token runs never get `_energy`; only
    // `StartProMining` sets it.
    return {{"id", run["id"]},
            {"action", action},
            {"assetAmount", run["count"].Integer()},
            {"gcAmount", run["amount"].Number()},
            {"pMix", run["_energy"].Number()},
            {"difficulty", Difficulty()},
            {"state", "in-progress"},
            {"comment", ""},
            {"time", run["_hours"].Integer()},
            {"createdAt", run["created_at"]},
            {"endAt", run["end_at"]},
            {"player", run["player"]},
            {"asset", run["assetId"]}};
}

// Stores the run and returns it as read back, with the `id` and `player` that `Conversion` needs.
// The caller takes the cost first, and afterwards sets and saves what only its kind of run has
// (`type` or `_energy`). `end_at` follows the exact hours, while `_hours` is rounded up: a run of
// 1.5 hours ends after 90 minutes but shows 2.
Json StartRun(Call& call, const char* kind, const std::string& asset, double amount, int64_t count, double hours) {
    return call.Me().Add(kind, {{"assetId", asset},
                                {"amount", amount},
                                {"status", "in-progress"},
                                {"count", count},
                                {"created_at", call.world.time.Text()},
                                {"end_at", call.world.time.Text(int64_t(hours * oneHour))},
                                {"_hours", int64_t(std::ceil(hours))}});
}

}  // namespace

HttpReply GetProAssets(Call& call) {
    const double tokenPrice = call.world.Asset("hvx")["defaultPrice"].Number();
    Json::List assets;
    for (const Json& row : SeedData("mining")["proAssets"].Items()) {
        // The two prices turn energy into tokens: for 10 tokens and 5 energy, at prices of 4 and
        // 2, the energy is worth 10, or 2.5 tokens, which makes a total of 12.5. The token's price
        // must not be zero.
        const double energyWorth = row["pmix_qty"].Number() * call.world.Asset("en")["defaultPrice"].Number();
        assets.push_back({{"id", int64_t(assets.size()) + 1},
                          {"gcAmount", row["hvx_qty"]},
                          {"asset", call.world.Asset(row["asset"].Text())},
                          {"asset_id", row["asset"]},
                          {"total_hvx_val", Rounded(row["hvx_qty"].Number() + energyWorth / tokenPrice)},
                          {"hvx_qty", row["hvx_qty"]},
                          {"pmix_qty", row["pmix_qty"]},
                          {"time_required", row["time_required"]}});
    }
    return Success({{"at", call.world.time.Text()}, {"gcAssets", assets}});
}

HttpReply GetExtracts(Call& call) {
    Json::List extracts;
    for (const Json& row : SeedData("mining")["extracts"].Items()) {
        extracts.push_back({{"id", int64_t(extracts.size()) + 1},
                            {"assetQty", row["assetQty"]},
                            {"asset", call.world.Asset(row["asset"].Text())}});
    }
    return Success({{"at", call.world.time.Text()},
                    {"gcExtracts", extracts},
                    {"difficulty", Difficulty()},
                    {"time", SeedData("mining")["extractHours"]}});
}

HttpReply ConvertExtract(Call& call) {
    const std::string asset = call.Text("assetId");
    const int64_t quantity = call.Integer("quantity");
    const Json& rule = SeedData("mining")["extracts"].ItemWhere("asset", asset);
    if (rule.IsNull() || quantity < 1) return Refused("This can't be turned into HVX.");
    // Yield and duration both follow from the difficulty, so a request made with another value is
    // refused before anything is paid. The tolerance allows for rounding in the number that the
    // game sends.
    if (std::abs(call.Number("difficulty") - Difficulty()) > 1e-6) {
        return Refused("The network difficulty has changed. Please try again.");
    }
    const Amounts cost{{asset, double(quantity)}};
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    // With 20 extracts per token and a difficulty of 2, 100 extracts give 100 / (20 * 2) = 2.5
    // tokens. The result is stored in the run, so a later change of difficulty doesn't alter it.
    const double token = Rounded(double(quantity) / (rule["assetQty"].Number() * Difficulty()));
    // The quantity has no influence on the duration.
    const double hours = SeedData("mining")["extractHours"].Number() * Difficulty();
    Json run = StartRun(call, "tokenMining", asset, token, quantity, hours);
    call.Me().Save("tokenMining", run.Set("type", "v1"));
    return Success({{"conversion", Conversion(run, "extract_to_gc")}}, "Mining started.");
}

HttpReply GetTokenGoods(Call& call) {
    return Success(call.world.Filled(SeedData("mining")["goods"]));
}

// Here the difficulty changes only the duration and not the yield, so the request needs no check
// of it as in `ConvertExtract`.
HttpReply StartTokenMining(Call& call) {
    const Json& good = SeedData("mining")["goods"].ItemWhere("assetId", call.Text("assetId"));
    const int64_t quantity = call.Integer("quantity");
    if (good.IsNull() || quantity < 1) return Refused("This can't be turned into HVX.");
    Amounts cost;
    for (const auto& [asset, amount] : good["requirements"].Members()) {
        // Requirements are for one piece: 3 of an asset at a quantity of 4 cost 12.
        cost.emplace_back(asset, amount.Number() * double(quantity));
    }
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    const double token = Rounded(good["hvxAmount"].Number() * double(quantity));
    Json run = StartRun(call, "tokenMining", call.Text("assetId"), token, quantity,
                        good["timeRequired"].Number() * Difficulty());
    call.Me().Save("tokenMining", run.Set("type", "v2"));
    return Success(Conversion(run, "good_to_gc"));
}

HttpReply GetTokenMinings(Call& call) {
    return Success(Shown(call.Me().All("tokenMining")));
}

HttpReply CollectToken(Call& call) {
    const Json run = call.Me().Find("tokenMining", call.Integer("id"));
    // Runs from extracts and from goods share one kind of record, so the type must match too.
    // Collecting deletes a run, which is why a missing one is reported as collected.
    if (run.IsNull() || run["type"].Text() != call.Text("type")) return Refused("This has been collected already.");
    if (!HasEnded(call.world, run, "end_at")) return Refused("The machine is still at work.");
    // The run is removed before the tokens are given, so a repeated request finds nothing to
    // collect. `run` is a copy and keeps its values.
    call.Me().Remove("tokenMining", run["id"].Integer());
    call.Me().Give({{"hvx", run["amount"].Number()}});
    // This counter is kept apart from the balance: spending tokens doesn't lower it.
    call.Me().Count("hvx", run["amount"].Number());
    call.Me().Reward("mine", "hvx", run["amount"].Number());
    return Success(Conversion(run, "collect"));
}

HttpReply StartProMining(Call& call) {
    const std::string asset = call.Text("assetId");
    const Json& rule = SeedData("mining")["proAssets"].ItemWhere("asset", asset);
    if (rule.IsNull()) return Refused("This asset can't be made.");
    const Amounts cost{{"hvx", rule["hvx_qty"].Number()}, {"en", rule["pmix_qty"].Number()}};
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    // The seed data gives minutes, `StartRun` takes hours: 90 becomes 1.5. Multiplying first keeps
    // the division in floating point.
    Json run = StartRun(call, "proMining", asset, rule["hvx_qty"].Number(), 1,
                        rule["time_required"].Number() * oneMinute / oneHour);
    // `Set` changes `run` itself as well, so `Conversion` can report the energy below.
    call.Me().Save("proMining", run.Set("_energy", rule["pmix_qty"]));
    return Success({{"conversion", Conversion(run, "gc_to_asset")}},
                   fmt::format("{} is on its way.", call.world.AssetName(asset)));
}

HttpReply GetProMinings(Call& call) {
    Json::List runs;
    // Runs that are over stay in this list until they are collected.
    for (const Json& run : call.Me().All("proMining")) runs.push_back(Conversion(run, "gc_to_asset"));
    return Success({{"asset", runs}});
}

HttpReply CollectProAsset(Call& call) {
    const Json run = call.Me().Find("proMining", call.Integer("conversionId"));
    if (run.IsNull()) return Refused("This has been collected already.");
    if (!HasEnded(call.world, run, "end_at")) return Refused("It isn't ready yet.");
    call.Me().Remove("proMining", run["id"].Integer());
    call.Me().Give({{run["assetId"].Text(), 1}});
    return Success({{"asset", Json::List{Conversion(run, "collect")}}},
                   fmt::format("{} is in your barn.", call.world.AssetName(run["assetId"].Text())));
}

}  // namespace localserver::mining
