#pragma once
/// The catalogue: names, pictures, balances and prices of everything that a player can own, and the lists of the shown
/// farm.
///
///     const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
///     if (!catalogue->HasEnough("water", 4)) ...
///     if (const Shared<AssetDetails> cow = catalogue->GetAssetDetails("cowt")) title->SetText(cow->name);
///
/// It is built anew whenever the game data have come and whenever a farm is shown; records taken before stay valid but
/// no longer change.

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "engine/text/Decimal.h"
#include "server/ById.h"
#include "server/Maybe.h"
#include "server/records/Names.h"
#include "session/AssetCategories.h"
#include "session/AssetDetails.h"
#include "session/AssetInfo.h"
#include "session/FarmLists.h"

namespace harvale {

struct GcAsset;
struct StoreAsset;

class AllAssetsData : public Singleton<AllAssetsData>, public FarmLists {
    HARVALE_COMPONENT(AllAssetsData)
public:
    /// Takes what the loader holds, or the practice farm's own lists, and builds all records (CatalogueBuild.cpp).
    void LoadData();
    /// All records are new, prices included.
    Event<> onBuilt;

    std::vector<Shared<AssetDetails>> allAssets;
    Shared<LaunchData> launchData;
    List<Asset> gameAssets = List<Asset>::Make();
    List<AssetObject> assetObjects = List<AssetObject>::Make();
    List<AnimalFeedPause> animalFeedPauseList = List<AnimalFeedPause>::Make();
    Shared<UserProfile> userProfile;

    // The panels that ask for these leave them here.
    Shared<SeasonalEventQuest> seasonalEventQuest;
    Shared<MysteryBox> mysteryBoxData;

    // --- Looking up. An unknown asset logs a line and gives none, 0, false or "". ---

    /// Whatever the letter case of the id. All others compare exactly.
    Shared<AssetDetails> GetAssetDetails(std::string_view assetId) const;

    double GetTotalBal(std::string_view assetId) const { return Read(assetId, &AssetDetails::totalBalance); }
    double GetAvailableBal(std::string_view assetId) const { return Read(assetId, &AssetDetails::availableBalance); }
    /// Exactly enough is enough. Whatever has a price asks this; a sum of doubles would be off by a hair.
    bool HasEnough(std::string_view assetId, Decimal needed) const;
    double GetLockedBal(std::string_view assetId) const { return Read(assetId, &AssetDetails::lockedBalance); }
    double GetPrice(std::string_view assetId) const { return Read(assetId, &AssetDetails::price); }
    std::string GetCurrency(std::string_view assetId) const { return Read(assetId, &AssetDetails::currency); }
    std::string GetPriceChangePercentage(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::priceChangePercentage);
    }
    std::string GetDefaultMarketId(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::defaultMarketId);
    }
    int GetDeployedCount(std::string_view assetId) const { return Read(assetId, &AssetDetails::deployedCount); }
    bool GetIsAvailableInMarket(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::isAvailableInMarket);
    }
    bool GetIsAvailableInStore(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::isAvailableInStore);
    }
    bool GetIsAvailableInStorePack(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::isAvailableInStorePack);
    }
    bool GetIsAvailableInHvxConversion(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::isProAsset);
    }
    bool GetIsDeployableOnFarm(std::string_view assetId) const {
        return Read(assetId, &AssetDetails::isDeployableOnFarm);
    }

    /// What is available of a whole group; 0 on the practice farm.
    double GetAssetTypeBalance(AssetCategoryType type) const;
    double GetTrialAnimalsTotalBalance() const;
    std::string GetCropFeedID(std::string_view cropId) const { return std::string(FeedOf(cropId)); }
    /// Superheroes and their babies.
    std::vector<Asset> GetShAssetList() const;
    /// The rule of the water or power structure with that asset id.
    Maybe<Storage> GetStorageById(std::string_view assetId) const;

    // --- Balances and prices ---

    /// Raised with the asset's id, known or not: a balance has changed, also because the player spends.
    Event<const std::string&> onBalanceSet;
    /// The same, but only when the server has told the balance.
    Event<const std::string&> onBalanceTold;

    void updateAssetBalance(const std::string& assetId, double availableBal, double lockedBal);
    /// What the player has just begun to spend goes from available to locked, and back when the server refuses.
    void IncrementAssetBalance(const std::string& assetId, double availableBalInc, double lockedBalInc);
    void UpdateAssetBalData(const std::vector<AssetBalance>& balances);
    void UpdateAssetPrice(const std::string& assetId, double price);
    void updateAssetPriceChangePercentage(const std::string& assetId, const std::string& percentage);

    // --- Objects on the farm (FarmObjects.cpp). Features change the farm's lists here and nowhere else. ---

    int farmChanges = 0;  ///< how often they have done so

    /// Every placed object, from the stored positions; kept up to date by the calls below until `ClearAssetsData`.
    const std::vector<AssetInfo>& GetAssetsDataOnLand();
    /// What stands at a stored position, be it of another farm. One of an unknown kind has no asset id.
    AssetInfo GetAssetDataAt(const ObjPosition& stored) const;
    /// Those of one asset, once the list above was made.
    std::vector<AssetInfo> GetSpecificAssetsDataOnLand(std::string_view assetId) const;
    void ClearAssetsData() { assetsDataOnLand.clear(); }

    /// An object was placed, went back to the barn, or was only moved. Its stored position follows.
    void AddNewDeployedAsset(const AssetInfo& asset);
    void RemoveUnDeployedAsset(const AssetInfo& asset);
    void UpdateDeployedAsset(const AssetInfo& asset);
    void UpdateDeployedCount(const std::string& assetId, bool isDeployed);
    /// All stored positions are new.
    void TakePositions();
    /// Only the stored position, new or known.
    void UpdateObjectPositions(const ObjPosition& position);
    void RemoveObjectPosition(int positionId);

    // --- Animals and crops (FarmObjects.cpp) ---

    /// The kinds of animals that the player holds for one shed, with the place of that kind's first object.
    std::vector<AssetInfo> GetAssetsDataInShed(int shedId) const;
    std::vector<AssetInfo> GetGrazingAssetsDataInShed(int shedId) const;

    /// An animal went out to graze (its feeding is paused) or came back. Raised also when it was there already.
    Event<const std::string&, bool> onGrazingChanged;
    void UpdateIsAnimalFeedPause(const std::string& animalAssetId, bool feedPause, const std::string& lastActionAt);
    /// Raises it for those that differ from an older list.
    void TellGrazingSince(const std::vector<AnimalFeedPause>& before) const;
    bool GetIsAnimalFeedPause(std::string_view animalAssetId) const;
    std::string GetAnimalPauseUpdatedTime(std::string_view animalAssetId) const;

    /// Percent; 100 for an animal of which the server says nothing.
    float GetAssetHealth(std::string_view assetId) const;
    void UpdateAnimalHealth(const std::string& animalAssetId, float health);
    /// Asks the server, each minute until it has answered. Until then the old values stand.
    Task<bool> RefetchAnimalHealth();

    void AddLandCrops(const LandCrop& crop);
    void RemoveLand(const LandCrop& crop);
    void AddTreeCrops(const TreeCrop& crop);
    void RemoveTreeCrops(const TreeCrop& crop);
    void AddAnimalFeedData(const AnimalFeed& feed);
    /// None for a shed that was never fed.
    Maybe<AnimalFeed> GetAnimalFeedData(int shedId) const;

private:
    /// None, without a word, when there is no such asset.
    Shared<AssetDetails> Find(std::string_view assetId) const;
    /// The same with a line in the log.
    Shared<AssetDetails> FindOrLog(std::string_view assetId, std::string_view list = "") const;
    template <class T>
    T Read(std::string_view assetId, T AssetDetails::*field) const {
        const Shared<AssetDetails> asset = FindOrLog(assetId);
        return asset ? (*asset).*field : T();
    }

    void TakeFarmLists();
    void MakeRecords();
    void MarkStoreAndPacks();
    void MarkProAssets();
    void SetMarketData();
    void CountPlacedObjects();

    std::vector<AssetInfo> assetsDataOnLand;
};

}  // namespace harvale
