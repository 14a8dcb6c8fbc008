#include "session/AllAssetsData.h"

#include <cmath>

#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "server/records/Storages.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

/// Rounds a sum to the 15 digits that are exact in its largest operand, so that an amount moved to and fro leaves the
/// balance as it was: 0.1 + 5 - 5 is 0.1.
double Tidy(double sum, double largest) {
    const int digits = largest < 1 ? 0 : int(std::log10(largest)) + 1;
    return RoundHalfEven(sum, std::max(0, 15 - digits));
}

void SetBalance(AssetDetails& asset, double available, double locked) {
    asset.availableBalance = available;
    asset.lockedBalance = locked;
    asset.totalBalance = Tidy(available + locked, available + locked);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(AllAssetsData, Component)

// --- Looking up ------------------------------------------------------------------------------------------------------

Shared<AssetDetails> AllAssetsData::Find(std::string_view assetId) const {
    for (const Shared<AssetDetails>& asset : allAssets) {
        if (asset->id == assetId) return asset;
    }
    return nullptr;
}

Shared<AssetDetails> AllAssetsData::FindOrLog(std::string_view assetId, std::string_view list) const {
    Shared<AssetDetails> asset = Find(assetId);
    if (!asset) Log::Warning("Error {}- Not found asset id : {}", list, assetId);
    return asset;
}

Shared<AssetDetails> AllAssetsData::GetAssetDetails(std::string_view assetId) const {
    for (const Shared<AssetDetails>& asset : allAssets) {
        if (EqualsIgnoreCase(asset->id, assetId)) return asset;
    }
    return FindOrLog(assetId);
}

bool AllAssetsData::HasEnough(std::string_view assetId, Decimal needed) const {
    return !Decimal(GetAvailableBal(assetId)).IsBelow(needed);
}

double AllAssetsData::GetAssetTypeBalance(AssetCategoryType type) const {
    if (*shownFarm == FarmType::ROSE_FARM) return 0;
    double sum = 0;
    for (const std::string_view assetId : AssetsOf(type)) sum += GetAvailableBal(assetId);
    return sum;
}

double AllAssetsData::GetTrialAnimalsTotalBalance() const {
    return GetTotalBal(AssetIds::COW_T) + GetTotalBal(AssetIds::GOAT_T) + GetTotalBal(AssetIds::HEN_T);
}

std::vector<Asset> AllAssetsData::GetShAssetList() const {
    std::vector<Asset> heroes;
    for (const Asset& asset : *gameAssets) {
        for (const char* kind :
             {AssetIds::MALE_SUPERHERO, AssetIds::FEMALE_SUPERHERO, AssetIds::MALE_SH_BABY, AssetIds::FEMALE_SH_BABY}) {
            if (asset.type == kind) heroes.push_back(asset);
        }
    }
    return heroes;
}

Maybe<Storage> AllAssetsData::GetStorageById(std::string_view assetId) const {
    const Storage* storage = launchData ? FindBy(launchData->storages, &Storage::srcAsset, assetId) : nullptr;
    return storage ? Maybe<Storage>(*storage) : Maybe<Storage>();
}

// --- Balances and prices ---------------------------------------------------------------------------------------------

void AllAssetsData::updateAssetBalance(const std::string& assetId, double availableBal, double lockedBal) {
    if (const Shared<AssetDetails> asset = FindOrLog(assetId)) SetBalance(*asset, availableBal, lockedBal);
    onBalanceTold.Raise(assetId);
    onBalanceSet.Raise(assetId);
}

void AllAssetsData::IncrementAssetBalance(const std::string& assetId, double availableBalInc, double lockedBalInc) {
    const Shared<AssetDetails> asset = FindOrLog(assetId);
    if (!asset) return;
    const double largest = std::max({asset->totalBalance, std::abs(availableBalInc), std::abs(lockedBalInc)});
    SetBalance(*asset, Tidy(asset->availableBalance + availableBalInc, largest),
               Tidy(asset->lockedBalance + lockedBalInc, largest));
    onBalanceSet.Raise(assetId);
}

void AllAssetsData::UpdateAssetBalData(const std::vector<AssetBalance>& balances) {
    for (const AssetBalance& balance : balances) updateAssetBalance(balance.asset.id, balance.balance, balance.locked);
}

void AllAssetsData::UpdateAssetPrice(const std::string& assetId, double price) {
    if (const Shared<AssetDetails> asset = FindOrLog(assetId)) asset->price = price;
}

void AllAssetsData::updateAssetPriceChangePercentage(const std::string& assetId, const std::string& percentage) {
    if (const Shared<AssetDetails> asset = FindOrLog(assetId)) asset->priceChangePercentage = percentage;
}

}  // namespace harvale
