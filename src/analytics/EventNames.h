#pragma once
/// Names of `AnalyticsManager`'s events and of their parameters. Never change a text: the services group their records
/// by it.

namespace harvale {

struct EventNames {
    static constexpr const char* Login = "login";
    static constexpr const char* Register = "registration";
    static constexpr const char* Ftue = "ftue";
    static constexpr const char* UIInteraction = "uiInteraction";
    static constexpr const char* WeedRemoved = "weedRemoved";
    static constexpr const char* FishingGameVisit = "FishingGameVisit";
    static constexpr const char* Sow = "Sow";
    static constexpr const char* Watering = "Watering";
    static constexpr const char* Harvest = "Harvest";
    static constexpr const char* SpinWheel = "SpinWheel";
    static constexpr const char* Onboard = "onboard";
    static constexpr const char* TaskQuickOpen = "TaskQuickOpen";
    static constexpr const char* TaskQuickAction = "TaskQuickAction";
    static constexpr const char* TaskCenterOpen = "TaskCenterOpen";
    static constexpr const char* TaskCenterAction = "TaskCenterAction";
    static constexpr const char* FeedingAnimals = "FeedingAnimals";
};

struct ParamNames {
    // Player and device
    static constexpr const char* Email = "email";
    static constexpr const char* ReferrerID = "referrerID";
    static constexpr const char* DeviceName = "deviceName";
    static constexpr const char* DeviceID = "deviceID";
    static constexpr const char* InstallDate = "installDate";
    static constexpr const char* DaySinceInstall = "daySinceInstall";

    // Balances
    static constexpr const char* HvxBalance = "hvxBalance";
    static constexpr const char* Hvxlocked = "hvxLocked";
    static constexpr const char* UsdtBalance = "usdtBalance";
    static constexpr const char* Usdtlocked = "usdtLocked";
    static constexpr const char* AnimalBalance = "animalBalance";
    static constexpr const char* BuildingBalance = "buildingBalance";
    static constexpr const char* CroplandsBalance = "croplandsBalance";
    static constexpr const char* TreesBalance = "treesBalance";
    static constexpr const char* ProAnimalsBalance = "proAnimalsBalance";
    static constexpr const char* FoodBalance = "foodBalance";
    static constexpr const char* ExtractBalance = "extractBalance";
    static constexpr const char* ProExtractBalance = "proExtractBalance";
    static constexpr const char* UtilitiesBalance = "utilitiesBalance";
    static constexpr const char* SeedsBalance = "seedsBalance";
    static constexpr const char* SuperHeroesBalance = "superHeroesBalance";
    static constexpr const char* FruitFeedBalance = "fruitFeedBalance";
    static constexpr const char* CropFeedBalance = "cropFeedBalance";
    static constexpr const char* ProMixBalance = "proMixBalance";
    static constexpr const char* SuperFeedBalance = "superFeedBalance";

    // Tutorial and interface
    static constexpr const char* FtueName = "ftueName";
    static constexpr const char* FtueStep = "ftueStep";
    static constexpr const char* MSinceLastEvent = "mSinceLastEvent";  ///< in seconds, despite its name
    static constexpr const char* OnboardStartLevel = "onboardStartLevel";
    static constexpr const char* OnboardEndLevel = "onboardEndLevel";
    static constexpr const char* OnboardLevelTime = "onboardLevelTime";
    static constexpr const char* UIAction = "uiAction";
    static constexpr const char* UILocation = "uiLocation";
    static constexpr const char* UIName = "uiName";
    static constexpr const char* UIType = "uiType";

    // Farm and games
    static constexpr const char* WeedPositionID = "weedPositionID";
    static constexpr const char* WeedActiveCount = "weedActiveCount";
    static constexpr const char* SHED = "animal_shed";
    static constexpr const char* TimeSpent = "timeSpent";
    static constexpr const char* FishingGameType = "fishingGameType";
    static constexpr const char* TotalFishingGamesPlayed = "totalGamesPlayed";
    static constexpr const char* TotalFishingGamesCompleted = "totalGamesCompleted";
    static constexpr const char* SpinWheelCount = "SpinWheelCount";
    static constexpr const char* SpinBtnClicks = "SpinBtnClicks";
    static constexpr const char* SpinShareBtnClicks = "SpinShareBtnClicks";
    static constexpr const char* TaskCount = "TaskCount";
    static constexpr const char* TaskActionName = "TaskActionName";
};

/// Names of the facts about the player that `EventParameterMapping` looks up.
struct CommonParameters {
    static constexpr const char* IsTester = "isTester";
    static constexpr const char* EvmWalletID = "evmWalletID";
    static constexpr const char* TrnWalletID = "trnWalletID";
    static constexpr const char* FarmerName = "farmerName";
    static constexpr const char* FarmWorth = "farmWorth";
};

struct TransactionEventNames {
    static constexpr const char* HVXMiningSingle = "HVX_mining_SEB";
    static constexpr const char* HVXMiningCollective = "HVX_collective_burning";
    static constexpr const char* HVXBurningAssets = "HVX_burning_assets";
    static constexpr const char* AssetMining = "Asset_mining";
    static constexpr const char* CollectWater = "Collect_water";
    static constexpr const char* CollectPower = "Collect_power";
    static constexpr const char* Watering = "Watering";
    static constexpr const char* Harvest = "Harvest";
    static constexpr const char* Sow = "Sow";
    static constexpr const char* Grinding = "Grinding";
    static constexpr const char* AnimalFeed = "Animal_feed";
    static constexpr const char* Crafting = "Crafting";
    static constexpr const char* Grazing = "Grazing";
    static constexpr const char* AnimalHealthRestore = "Animal_health_restore";
    static constexpr const char* WeedRemoval = "Weed_removal";
};

}  // namespace harvale
