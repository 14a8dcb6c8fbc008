#include "server/records/Market.h"

#include "server/records/Farm.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

/// Reads each pack's description and page out of its `options`, which hold them as a text.
void OpenPackOptions(JsonValue& data) {
    JsonValue* packs = FindMember(data, "packages");
    if (!packs || !packs->IsList()) return;
    for (JsonValue& pack : packs->EditItems()) {
        if (!pack.IsObject()) continue;
        const PackageOptions options = DecodeMapping<PackageOptions>(pack["options"]).value_or(PackageOptions());
        pack.Set("description", options.desc);
        pack.Set("storeUrl", options.webView);
    }
}

/// Turns a list of markets into an object of lists, and anything else into null.
void GroupByTradedAsset(JsonValue& markets) {
    if (!markets.IsList()) return void(markets = JsonValue());
    IdMap<JsonValue::List> groups;
    for (JsonValue& market : markets.EditItems()) {
        if (!market.IsObject() && !market.IsNull()) return void(markets = JsonValue());
        const std::string asset = market["base_unit"].AsText();
        groups[asset].push_back(std::move(market));
    }
    markets = JsonValue::Object(groups.begin(), groups.end());
}

}  // namespace

Reply<GameAssets> HV_Requests::GetGameAssets() {
    return Ask<GameAssets>(Get(HV_Api::getGameAssetsListUrl),
                           {.mayBeNull = false, .success = "Get game assets success!"});
}

ListReply<Package> HV_Requests::GetPackages(const std::string& currency) {
    return Ask<std::vector<Package>>(
        Get(HV_Api::getPackagesUrl.Query({{"currency", currency.empty() ? "multiple" : currency}})),
        {.list = "packages",
         .prepare = OpenPackOptions,
         .success = "Get packages data success!",
         .endsSession = false});
}

Reply<StoreAssets> HV_Requests::GetStoreAssets() {
    return Ask<StoreAssets>(Get(HV_Api::getStoreAssetList), {.payload = "data.list.sale",
                                                             .success = "Get store assets data success!",
                                                             .dataMeanSuccess = true,
                                                             .endsSession = false});
}

Reply<std::string> HV_Requests::GetOldPortfolioValue() {
    return Ask<std::string>(Get(HV_Api::getOldPortfolioValueApiUrl),
                            {.payload = "data.portfolio_value",
                             .decoder = Decoder::Text,
                             .success = "Get Old Portfolio Value Success!",
                             .needsData = false,
                             .endsSession = false,
                             .unreadableLog = "Get old portfolio value response format error: "});
}

// --- The exchange, which sends bare data -----------------------------------------------------------------------------

Reply<IdMap<Tickers>> HV_Requests::GetTickers() {
    return Ask<IdMap<Tickers>>(Get(HV_Api::getTickersUrl), BareData({.auth = Auth::None,
                                                                     .decoder = Decoder::Full,
                                                                     .success = "Get tickers data success!",
                                                                     .endsSession = false}));
}

Reply<IdMap<std::vector<Market>>> HV_Requests::GetMarkets() {
    return Ask<IdMap<std::vector<Market>>>(Get(HV_Api::getMarketsUrl),
                                           BareData({.auth = Auth::None,
                                                     .prepare = GroupByTradedAsset,
                                                     .success = "Get market assets data success!",
                                                     .endsSession = false}));
}

ListReply<Currency> HV_Requests::GetCurrencies() {
    return Ask<std::vector<Currency>>(Get(HV_Api::currenciesUrl),
                                      BareData({.auth = Auth::None,
                                                .success = "Get currency list data success!",
                                                .endsSession = false,
                                                .unreadable = "No currency list data found!"}));
}

ListReply<TradeHistoryData> HV_Requests::GetTradeHistory(int page, int limit) {
    return Ask<std::vector<TradeHistoryData>>(Get(HV_Api::getTradeHistoryUrl.Query({{"page", page}, {"limit", limit}})),
                                              BareData({.success = "Get trade history data success!",
                                                        .endsSession = false,
                                                        .unreadable = "No trade history data found!"}));
}

}  // namespace harvale
