// The catalogue, the store, the exchange's figures and the player's trades.

#include "localserver/game/Markets.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver {
namespace {

// Builds the answers about packs, store items, assets, tickers, markets, currencies and trades
// from the seed data, the world's assets and the player's records, and stores nothing itself.
// Prices aren't kept anywhere as they move: Swing works them out from the clock, so the same
// market at the same time gives the same ticker. MarketId ties the answers together, because
// tickers, markets and trades all name a market by it. The handlers wrap their results in Success
// or Bare, and the helpers above them do the sums.
constexpr double largestSwing = 0.03;

// Joins the two ids without a separator, so base "hvx" and quote "usdt" give "hvxusdt". It works
// on trades as well as on market rows, since both have these two fields.
std::string MarketId(const Json& market) {
    return market["base"].Text() + market["quote"].Text();
}

/// Lets a market's price swing, up and down about once an hour. The markets don't swing in step.
double Swing(const Json& market, int64_t time) {
    // The phase depends on the letters and their order, so a market keeps its place in the wave
    // across calls and restarts. A full wave takes 2π × 9 minutes, about 56.5 minutes.
    double phase = 0;
    for (const char letter : MarketId(market)) phase = phase * 3 + letter;
    return std::sin(double(time) / (9 * oneMinute) + phase) * largestSwing;
}

}  // namespace

Json TickerOf(const Json& market, int64_t time) {
    const double price = market["last"].Number();
    const double swing = Swing(market, time);
    // Six significant digits keep cheap and dear assets equally exact: 0.01234567 becomes
    // "0.0123457". From a million on, this format changes to exponents.
    const auto text = [](double number) { return fmt::format("{:.6g}", number); };
    // The seed price is the middle of the range, and a sine stays between -1 and 1, so "last"
    // can't leave "low" and "high". A price of 2 gives 1.94 and 2.06. The swing is a fraction and
    // the seed's change a percentage, hence the factor 100: a change of 1.5 with a swing of 0.03
    // shows "+4.50%".
    return {{"low", text(price * (1 - largestSwing))},
            {"high", text(price * (1 + largestSwing))},
            {"open", text(price)},
            {"last", text(price * (1 + swing))},
            {"volume", text(market["volume"].Number())},
            {"amount", text(market["volume"].Number())},
            {"avg_price", text(price)},
            {"price_change_percent", fmt::format("{:+.2f}%", market["change"].Number() + swing * 100)},
            {"vol", text(market["volume"].Number())},
            {"market", MarketId(market)},
            {"at", std::to_string(time)}};
}

double PackPrice(const Player& player, const Json& pack) {
    constexpr double partForFriends = 0.9;
    const double price = pack["price"].Number();
    const bool isInvited = !player.Account()["referral_uid"].Text().empty();
    // Rounds to whole cents: 19.99 × 0.9 is 17.991, which becomes 17.99.
    return isInvited ? std::round(price * partForFriends * 100) / 100 : price;
}

Json::List TradesOf(const World& world, const Player& player) {
    Json::List trades = player.All("trade");
    std::reverse(trades.begin(), trades.end());
    if (!player.HasPast()) return trades;
    // Past trades go behind the player's own and aren't sorted here, so the seed data must list
    // them newest first. The variable keeps the list alive while both iterators point into it.
    const Json past = world.FilledPast(SeedData("market")["trades"]);
    trades.insert(trades.end(), past.Items().begin(), past.Items().end());
    return trades;
}

namespace markets {

HttpReply GetAssets(Call& call) {
    return Success({{"assets", call.world.Assets()}});
}

HttpReply GetPacks(Call& call) {
    const std::string currency = call.Text("currency");
    Json::List packs;
    for (const Json& row : SeedData("market")["packs"].Items()) {
        Json pack = call.world.Filled(row);
        // An empty currency and "multiple" both let every pack through.
        if (!currency.empty() && currency != "multiple" && currency != pack["currency"].Text()) continue;
        Json::List assets;
        for (Json asset : pack["assets"].Items()) assets.push_back(asset.Set("package", pack["id"]));
        const std::string page = call.world.origin + "pages/store-packs/" + pack["id"].Scalar();
        const double price = PackPrice(call.Me(), pack);
        // 0 stands for no discount. That also happens to an invited player when rounding eats the
        // reduction: 0.01 × 0.9 rounds back to 0.01.
        pack.Set("referralDiscountPrice", price < pack["price"].Number() ? price : 0);
        // The options are JSON written out as text inside the JSON answer, so a reader has to
        // parse them a second time.
        pack.Set("options", Json{{"desc", pack["_desc"]}, {"webView", page}}.Write());
        packs.push_back(Shown(pack.Set("assets", assets)));
    }
    return Success({{"packages", packs}});
}

HttpReply GetStore(Call& call) {
    Json::List sale;
    // Takes a copy of each item, because Set changes it and the seed data has to stay as loaded.
    for (Json item : SeedData("market")["store"].Items()) {
        sale.push_back(item.Set("name", call.world.AssetName(item["id"].Text())));
    }
    return Success({{"list", {{"sale", {{"assets", sale}}}}}});
}

HttpReply GetOldPortfolio(Call& call) {
    double value = 0;
    for (const Json& asset : call.world.Assets()) {
        const double price = asset["defaultPrice"].Number();
        const bool isInToken = asset["defaultPriceCurrency"].Text() == "hvx";
        // Prices given in HVX are converted with HVX's own price. Five pieces at 4 HVX, with HVX
        // at 0.02, are worth 0.40. HVX itself must therefore be priced in another currency, or its
        // price would be multiplied in twice.
        const double rate = isInToken ? call.world.Asset("hvx")["defaultPrice"].Number() : 1;
        value += call.Me().Total(asset["id"].Text()) * price * rate;
    }
    return Success({{"portfolio_value", fmt::format("{:.2f}", value * 0.97)}});
}

HttpReply GetTickers(Call& call) {
    Json tickers = Json::Object();
    for (const Json& market : SeedData("market")["markets"].Items()) {
        Json ticker = TickerOf(market, call.world.time.Now());
        // Copied out first, since the next line moves the ticker away.
        const Json at = ticker["at"];
        tickers.Set(MarketId(market), {{"at", at}, {"ticker", std::move(ticker)}});
    }
    return Bare(tickers);
}

HttpReply GetMarkets(Call& call) {
    Json::List markets;
    for (const Json& market : SeedData("market")["markets"].Items()) {
        markets.push_back({{"id", MarketId(market)},
                           {"name", fmt::format("{}/{}", call.world.AssetName(market["base"].Text()),
                                                call.world.AssetName(market["quote"].Text()))},
                           {"base_unit", market["base"]},
                           {"quote_unit", market["quote"]},
                           {"min_price", "0.0001"},
                           {"max_price", "0.0"},
                           {"min_amount", "0.01"},
                           {"amount_precision", 2},
                           {"price_precision", 4},
                           {"state", "enabled"}});
    }
    return Bare(markets);
}

HttpReply GetCurrencies(Call& call) {
    Json::List currencies;
    for (const Json& asset : call.world.Assets()) {
        const bool isCoin = asset["category"].Text() == "Fungible";
        const bool canTravel = asset["deposit_enabled"].Bool();
        const std::string id = asset["id"].Text();
        // One flag decides both deposits and withdrawals. A coin shows its fee in "withdraw_fee";
        // any other asset shows 0.0 there and its fee, payable in HVX, in "erc1155_withdraw_fee".
        // The fees and least amounts come from the constants in Markets.h. The marks in the
        // explorer addresses go out as written; nothing here fills them in.
        currencies.push_back({{"id", id},
                              {"name", asset["name"]},
                              {"explorer_transaction", call.world.origin + "pages/explorer?transaction=#{txid}"},
                              {"explorer_address", call.world.origin + "pages/explorer?address=#{address}"},
                              {"type", "coin"},
                              {"deposit_enabled", canTravel},
                              {"withdrawal_enabled", canTravel},
                              {"deposit_fee", "0.0"},
                              {"min_deposit_amount", isCoin ? "5.0" : "1.0"},
                              {"withdraw_fee", fmt::format("{:.1f}", isCoin ? coinFee : 0)},
                              {"min_withdraw_amount", fmt::format("{:.1f}", isCoin ? leastCoins : leastOfAsset)},
                              {"withdraw_limit_24h", "5000.0"},
                              {"withdraw_limit_72h", "10000.0"},
                              {"withdraw_limit_non_kyc_24h", "100.0"},
                              {"withdraw_limit_non_kyc_72h", "200.0"},
                              {"icon_url", asset["image"]},
                              {"min_confirmations", 6},
                              {"buy_enable", id == "usdt" || id == "hvx"},
                              {"visible", isCoin || canTravel},
                              {"default_fee_currency", isCoin ? id : "hvx"},
                              {"erc1155_withdraw_fee", fmt::format("{:.1f}", isCoin ? 0 : assetFee)}});
    }
    // Puts money first, then all other assets.
    std::ranges::stable_partition(currencies, [&](const Json& currency) {
        // Looks the category up again, because the finished entries don't hold it and all have the
        // type "coin". The partition is stable, so each group keeps the order of the assets.
        return call.world.Asset(currency["id"].Text())["category"].Text() == "Fungible";
    });
    return Bare(currencies);
}

HttpReply GetTrades(Call& call) {
    Json::List trades;
    for (const Json& trade : TradesOf(call.world, call.Me())) {
        const double total = trade["price"].Number() * trade["amount"].Number();
        const int64_t id = trade["id"].Integer();
        // The fee is worked out for display only: a total of 50 shows a fee of 0.1. The order's id
        // is derived from the trade's, so trade 7 belongs to order 20007.
        trades.push_back({{"id", id},
                          {"price", trade["price"].Scalar()},
                          {"amount", trade["amount"].Scalar()},
                          {"total", fmt::format("{:.8g}", total)},
                          {"fee_currency", trade["quote"]},
                          {"fee", "0.002"},
                          {"fee_amount", fmt::format("{:.8g}", total * 0.002)},
                          {"market", MarketId(trade)},
                          {"created_at", trade["at"]},
                          {"taker_type", trade["side"]},
                          {"side", trade["side"]},
                          {"order_id", id + 20000}});
    }
    // Pages are cut from the joined list, so one page can hold both own and past trades.
    return Bare(call.Page(trades));
}

}  // namespace markets
}  // namespace localserver
