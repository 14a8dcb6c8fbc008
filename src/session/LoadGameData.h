#pragma once
/// Brings the player from signing in to the farm, and holds what the server keeps until the player signs out.
///
///     const Ref<LoadGameData> loader = LoadGameData::instance();
///     if (const Shared<Farm> farm = loader->GetFarm()) title->SetText(farm->name);    // server/records/Farm.h
///     for (const LandCrop& crop : *loader->GetLandCropList()) ...                     // server/records/Crops.h
///
/// Lists are empty and records none until they have come; asking for one then asks the server. Everybody holds the same
/// object: a reload, which only counts when it succeeds, and the changes below show everywhere. So take a copy of what
/// you still need after a wait.

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "server/ById.h"
#include "server/Orders.h"
#include "server/Response.h"
#include "server/records/Names.h"
#include "session/Shared.h"

namespace harvale {

struct AnimalFeed;
struct AnimalFeedPause;
struct AnimalHealth;
struct AnimalShed;
struct Asset;
struct AssetBalance;
struct AssetObject;
struct Country;
struct FeatureStatusConfig;
struct GcAsset;
struct GcExtract;
struct HVXMiningGood;
struct StoreAsset;

/// What the player's deeds change on his farm.
enum class FarmList { Positions, LandCrops, TreeCrops, Feedings, Grazing, Healths, Rooms };

/// Something that the server keeps, as the game knows it.
template <class T>
struct Kept {
    Kept();
    Shared<T> value;
    bool hasCome = false;
    bool mayBeNone = false;  ///< the server may have none to give: no failure
    int loadsUnderWay = 0;
    int asked = 0, answered = 0;  ///< the last request, and the one that `value` comes from
};

/// One thing that the server keeps. The row for the farm stands for these lines:
///
///     public: Task<bool> LoadFarm();      // asks the server; true when that succeeded
///             Shared<Farm> GetFarm();     // what has come; asks the server while nothing has
///     private: Kept<Farm> farm;
#define HARVALE_KEPT(Type, value, Load, Get)     \
public:                                          \
    Task<bool> Load();                           \
    Shared<Type> Get() {                         \
        return Give(value, &LoadGameData::Load); \
    }                                            \
                                                 \
private:                                         \
    Kept<Type> value

class LoadGameData : public Singleton<LoadGameData> {
    HARVALE_COMPONENT(LoadGameData)
public:
    LoadGameData();
    ~LoadGameData() override;

    // --- What the server keeps. How each is loaded stands in GameDataLoads.cpp. ---

    template <class T>
    using List = std::vector<T>;

    HARVALE_KEPT(List<FeatureStatusConfig>, featureStatuses, LoadFeatureStatus, GetFeatureStatus);
    HARVALE_KEPT(LaunchData, launchData, LoadLaunchData, GetLaunchData);
    HARVALE_KEPT(List<Country>, gameCountryList, GetCountries, GetCountryList);
    HARVALE_KEPT(List<Asset>, gameAssets, LoadGameAssets, GetGameAssets);
    HARVALE_KEPT(ById<Tickers>, tickers, LoadTickers, GetTickers);
    HARVALE_KEPT(ById<List<Market>>, markets, LoadMarkets, GetMarkets);
    HARVALE_KEPT(List<StoreAsset>, storeAssets, LoadStoreAssets, GetStoreAssets);
    HARVALE_KEPT(List<Package>, storePacks, LoadStorePacks, GetStorePacks);
    HARVALE_KEPT(List<GcAsset>, gcAssets, LoadGcAssets, GetGcAssets);
    HARVALE_KEPT(List<GcExtract>, gcExtracts, LoadGcExtracts, GetGcExtracts);
    HARVALE_KEPT(List<HVXMiningGood>, craftableGoodsConfig, LoadHVXMiningConfigData, GetCraftableItemConfig);
    HARVALE_KEPT(List<MineableAssetData>, mineableAssetList, LoadMineableAssetList, GetMinableAssets);
    HARVALE_KEPT(UserProfile, userProfile, LoadUserProfile, GetUserProfile);
    HARVALE_KEPT(List<HV_PlayerSettings>, playerSettingsList, LoadPlayerSettings, GetPlayerSettings);
    HARVALE_KEPT(Farm, farm, LoadFarm, GetFarm);
    HARVALE_KEPT(List<AnimalShed>, animalSheds, LoadAnimalSheds, GetAnimalSheds);
    HARVALE_KEPT(List<AnimalHealth>, animalHealths, LoadAnimalHealths, GetAnimalHealths);
    HARVALE_KEPT(List<AnimalFeedPause>, animalFeedPauseList, LoadAnimalFeedPauseList, GetAnimalFeedPauseList);
    HARVALE_KEPT(List<ShRoom>, shRooms, LoadShRooms, GetShRooms);
    HARVALE_KEPT(List<AssetBalance>, assets, LoadAssets, GetAssets);
    HARVALE_KEPT(List<AssetObject>, assetObjects, LoadAssetObjects, GetAssetObjects);
    HARVALE_KEPT(List<ObjPosition>, objPositions, LoadObjectsPosition, GetObjPositions);
    HARVALE_KEPT(List<LandCrop>, landCrops, LoadLandCropList, GetLandCropList);
    HARVALE_KEPT(List<TreeCrop>, treeCrops, LoadTreeCropList, GetTreeCropList);
    HARVALE_KEPT(List<AnimalFeed>, animalFeeds, LoadFeedsList, GetFeedsList);
    HARVALE_KEPT(AppUpdateData, appUpdateData, LoadAppUpdateData, GetAppUpdateData);

public:
    SharedList<WalletAddress> walletAddress;  ///< one a currency, as they were asked for
    double difficulty = 0;                    ///< of converting extracts
    int timeRequiredForExtractsConversion = 0;
    /// The mining panel follows it.
    Event<> onMineableListLoad;

    /// Some load of the present run has failed; the latest reason, for the player.
    bool isApiFailed = false;
    std::string apiLoadErrorMsg;
    /// Maintenance has ended the present run. Only a new beginning leads to the farm.
    bool isStoppedByMaintenance = false;

    // --- Changes that the game knows of before the server is asked again (GameDataChanges.cpp) ---

    void UpdateUserProfile(const UserProfile& profile);
    void SetUserProfile(const std::string& firstName, const std::string& lastName);
    void SetFarm(const Farm& next);
    void AddWalletAddress(const WalletAddress& address);
    /// Sets a balance here, and in the catalogue unless that shows the practice farm's own.
    void UpdateAssetsData(const std::string& assetId, double balance, double locked);
    // What stands, grows and eats on the farm is the catalogue's to change: call `AllAssetsData`, as these do.
    void UpdateObjPositionsList(const ObjPosition& position);
    void RemoveObjPositionInList(int positionId);
    void AddLandCrops(const LandCrop& crop);
    void AddTreeCrops(const TreeCrop& crop);
    void AddAnimalFeedData(const AnimalFeed& feed);
    /// The player's setting that tells how far the tutorial is. Both calls change it, when there is one.
    static constexpr const char* ONBOARDING_LEVEL = "onboarding_level";
    void UpdateOnboardingValueInPlayerSettings(const std::string& value);
    void UpdateTheDateOfCompletionOfOnboarding(const std::string& completedTime);
    /// Works out what feeding takes, with the network difficulty or (on the practice farm) without.
    void UpdateAnimalTakesWithDificulty(bool useDifficulty);

    /// Loads the balances and hands them to the catalogue. False when that failed.
    Task<bool> ReloadAssetsBalance() { return orders.Renew(); }
    /// Beside other lists: together they tell what has become of an order. False when any of them has failed.
    Task<bool> ReloadAssetsBalance(Task<bool> lists);
    /// For what only the balances tell of, such as an order at a mill.
    Orders orders{*this, [this] { return LoadBalances(); },
                  "Your balances are up to date again: look at them before you try again."};
    /// For the `Orders` of that kind, which go with the farm's scene. Without a loader nothing is kept.
    static std::shared_ptr<UnclearOrders> UnclearAmong(const std::string& kind);
    /// The same every 60 s from now on, until the player signs out. So is what is in doubt, the feedings while
    /// animals may be hungry, and every hour how they are and who grazes. Calling it again changes nothing.
    void RefreshGameData();
    static constexpr int MINUTES_BETWEEN_FEEDINGS = 24 * 60;

    /// A deed has failed: its answer got lost, or the game has shown something old. The list is in doubt until it has
    /// come whole. True when it has come now.
    Task<bool> Renew(FarmList list);
    bool IsInDoubt(FarmList list) const { return inDoubt.contains(list); }
    /// A list that was in doubt stands in the catalogue. Those who have asked for it look a frame earlier.
    Event<FarmList> onRenewed;

    /// Whether the server has the feature of `FeatureIdConst` switched on for this platform. Also names it in the
    /// notice that the caller shows when it is off.
    bool IsFeatureEnabledForCurrentPlatform(const std::string& featureId);

    // --- The loading page (LoadGameData.cpp) ---

    /// Loads everything anew. A run that fails offers the way back to the sign-in scene, and raises `onGameDataLoaded`
    /// only when it got as far as its last step.
    void ReloadGameData(bool isLoadingAfterOnboarding);
    /// Everything is there, the catalogue included.
    Event<> onGameDataLoaded;

    void UpdateLoadingMsg(const std::string& text);
    void UpdateLoadingBar(float part);
    /// The farm is built.
    void DisableLoadingPage();
    /// Nobody sees what the scene shows.
    bool IsLoadingPageShown() const { return mascotLoadingBox->IsActiveSelf(); }
    /// Covers the way into the next scene.
    void EnableSceneTransitionLoadingPage();
    /// "1.2.7", with the build's number behind it on test servers.
    static std::string GetVersionBuildNumber();

    bool isInteracting = false;         ///< a finger is on the screen
    int64_t userInactiveStartTime = 0;  ///< Unix seconds when the last one was lifted; 0 while one is down

    // --- Leaving (SignOut.cpp) ---

    /// Forgets the player on this device and returns to the sign-in scene. Whoever must tell the server does so first.
    void Logout();
    /// Its two halves, for when there is no loader: the player before the way back, the farm once it is out of sight.
    static void ForgetPlayer();
    static void ForgetFarm();
    /// Returns to the sign-in scene, which signs in again when the device still knows the player.
    void BactToLogin();

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override { TellSessionLength(); }

private:
    using Load = Task<bool> (LoadGameData::*)();
    struct Step;
    static const std::vector<Step>& Steps();

    template <class T>
    Shared<T> Give(Kept<T>& kept, Load load) {
        if (!kept.hasCome && kept.loadsUnderWay == 0) Run((this->*load)());
        return kept.value;
    }
    template <class Record, class T, class Part>
    Task<Response> Fetch(Task<ResponseOf<Record>> request, Kept<T>* kept, Part part);
    template <class Record, class T, class Part>
    Task<bool> Keep(Task<ResponseOf<Record>> request, Kept<T>* kept, Part part);
    /// Of that asset, or null.
    static AssetBalance* FindBalance(std::vector<AssetBalance>& balances, const std::string& assetId);
    Task<bool> LoadBalances();
    void SendDeviceLog();
    void TellSessionLength();

    Routine loadGameData();
    Task<> LoadStepByStep();
    std::vector<Task<bool>> Begin(const std::vector<Load>& loads);
    void Finish();
    Routine loadGameScene();
    Routine ShowAppVersion();
    void SetupTryAgain();
    Routine RefreshBalances();
    Routine RefreshFeedings();
    Routine RefreshAnimals();
    bool MayAnimalsBeHungry() const;
    Load LoadOf(FarmList list);
    Routine TellRenewed(FarmList list);
    Routine ReturnToSignIn();

    Needed<Text> loadingText, loadingPercent;
    Needed<Image> loadingBar;
    Needed<GameObject> progress;  // the bar's frame, with the percentage
    Needed<Button> tryAgain;
    Needed<GameObject> bgImage, mascotLoadingBox;
    Needed<Text> appVersionTxt;
    float loadedPart = 0;

    bool isGameLaunch = true;  // the farm scene was not entered yet
    bool isLeaving = false, isSigningOut = false;
    int64_t sessionStartTime = 0;  // Unix milliseconds; 0 once the session's length was reported
    RoutineId balanceRefresh;
    std::map<std::string, std::shared_ptr<UnclearOrders>> unclearOrders;
    int renewals = 0;                 // begun so far
    std::map<FarmList, int> inDoubt;  // until that one has come
    // A list of balances may arrive after news that are younger than it.
    int64_t balanceNews = 0;                          // told so far
    std::unordered_map<std::string, int64_t> newsOf;  // the latest of each asset
};

}  // namespace harvale
