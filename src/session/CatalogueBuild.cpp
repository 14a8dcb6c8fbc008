// Builds the catalogue's records.

#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "server/records/Animals.h"
#include "server/records/Conversion.h"
#include "server/records/Crops.h"
#include "server/records/Market.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/practice/RoseFarmData.h"

namespace harvale {
namespace {

Shared<AssetDetails> MakeRecord(const Asset& asset) {
    const AssetDetailsOptions options =
        DecodeMapping<AssetDetailsOptions>(asset.options).value_or(AssetDetailsOptions());
    return Shared<AssetDetails>::Make({
        .id = asset.id,
        .name = asset.name,
        .image = asset.image,
        .type = asset.type,
        .category = asset.category,
        .shedId = asset.shed,
        .feedable = asset.feedable,
        .options = asset.options,
        .price = asset.defaultPrice,
        .currency = asset.defaultPriceCurrency,
        .tokenId = options.token_id == 0 ? -1 : options.token_id,
        .currencyNetwork = options.standard,
    });
}

/// The market in which the player trades an asset: for HVX if there is one, else for USDT, else for TRX.
const Market* PreferredMarket(const std::vector<Market>& markets) {
    for (const char* currency : {"hvx", "usdt", "trx"}) {
        if (const Market* market = FindBy(markets, &Market::quote_unit, currency)) return market;
    }
    return nullptr;
}

/// Takes the asset's price from this market. False when the market has no readable price.
bool UpdatePrice(AssetDetails& asset, const Market& market, const IdMap<Tickers>& tickers) {
    const auto found = tickers.find(market.id);
    const std::optional<double> price = found == tickers.end() ? std::nullopt : ParseNumber(found->second.ticker.last);
    if (!price) {
        Log::Warning("Error in tickers list - Not found asset id : {}", market.base_unit);
        return false;
    }
    asset.price = *price;
    asset.currency = market.quote_unit;
    asset.priceChangePercentage = found->second.ticker.price_change_percent;
    return true;
}

void ApplyMarkets(AssetDetails& asset, const std::vector<Market>& markets, const IdMap<Tickers>& tickers) {
    const Market* preferred = PreferredMarket(markets);
    if (!preferred) return Log::Warning("Error in tickers list - Not found asset id : {}", asset.id);
    const bool hasPrice = std::any_of(markets.begin(), markets.end(),
                                      [&](const Market& market) { return UpdatePrice(asset, market, tickers); });
    if (!hasPrice) return;
    asset.isAvailableInMarket = true;
    asset.defaultMarketId = preferred->id;
    for (const Market& market : markets) asset.assetMarkets.push_back({market.base_unit, market.quote_unit});
}

}  // namespace

void AllAssetsData::LoadData() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    launchData = loader->GetLaunchData();
    gameAssets = loader->GetGameAssets();
    assetObjects = loader->GetAssetObjects();
    animalFeedPauseList = loader->GetAnimalFeedPauseList();
    userProfile = loader->GetUserProfile();
    CopyFarmLists();

    MakeRecords();
    UpdateAssetBalData(*playerAssetBal);
    MarkStoreAndPacks();
    MarkProAssets();
    SetMarketData();
    RebuildPlacedAssets();
    onBuilt.Raise();
}

/// Takes the lists of the shown farm. A visited farm has no catalogue of its own: the player's lists stay.
void AllAssetsData::CopyFarmLists() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (*shownFarm == FarmType::COPLAYER_FARM) return;
    loader->UpdateAnimalTakesWithDificulty(*shownFarm == FarmType::PLAYER_FARM);
    FarmLists& lists = *this;
    if (*shownFarm == FarmType::ROSE_FARM) {
        lists = RoseFarmData::exists() ? RoseFarmData::instance()->lists : FarmLists();
        return;
    }
    lists = {loader->GetAssets(),        loader->GetObjPositions(), loader->GetAnimalSheds(),
             loader->GetLandCropList(),  loader->GetTreeCropList(), loader->GetFeedsList(),
             loader->GetAnimalHealths(), loader->GetShRooms()};
}

void AllAssetsData::MakeRecords() {
    allAssets.clear();
    for (const Asset& asset : *gameAssets) allAssets.push_back(MakeRecord(asset));
}

void AllAssetsData::MarkStoreAndPacks() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    for (const Package& pack : *loader->GetStorePacks()) {
        for (const PackageAssets& part : pack.assets) {
            if (const auto asset = FindOrLog(part.asset, "in store pack assets list "))
                asset->isAvailableInStorePack = true;
        }
    }
    for (const StoreAsset& sold : *loader->GetStoreAssets()) {
        if (const auto asset = FindOrLog(sold.id, "in store assets list ")) asset->isAvailableInStore = true;
    }
}

void AllAssetsData::MarkProAssets() {
    for (const GcAsset& pro : *LoadGameData::instance()->GetGcAssets()) {
        if (const auto asset = FindOrLog(pro.asset_id, "in hvx assets list ")) asset->isProAsset = true;
    }
}

void AllAssetsData::SetMarketData() {
    const Shared<IdMap<std::vector<Market>>> markets = LoadGameData::instance()->GetMarkets();
    const Shared<IdMap<Tickers>> tickers = LoadGameData::instance()->GetTickers();
    for (const Shared<AssetDetails>& asset : allAssets) {
        const auto found = markets->find(asset->id);
        if (found != markets->end()) ApplyMarkets(*asset, found->second, *tickers);
    }
}

void AllAssetsData::CountPlacedObjects() {
    for (const AssetObject& kind : *assetObjects) {
        const auto asset = FindOrLog(kind.asset, "in position list ");
        if (!asset) continue;
        asset->isDeployableOnFarm = true;
        asset->objectId = kind.id;
        asset->deployedCount =
            int(std::count_if(assetObjPositions->begin(), assetObjPositions->end(),
                              [&](const ObjPosition& position) { return position.objId == kind.id; }));
    }
}

}  // namespace harvale
