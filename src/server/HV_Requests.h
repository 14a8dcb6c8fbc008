/*
 * Gathers the server operations as methods of one component, grouped by the source file that
 * defines them. Arguments go into a request, and the returned Task yields a ResponseOf<T> for a
 * decoded record, a plain Response, or a bool for the two network checks. Ids and codes from one
 * reply become arguments of a later call, as with a mini-game's row id, and the caller must carry
 * them over, for no field declared here keeps them.
 */
#pragma once
/// The game's client for the server's API, with one operation for each endpoint.
///
///     const auto reply = co_await HV_Requests::instance()->GetLandCropList();  // server/records/Crops.h
///
/// Calling an operation sends its request, whether or not the result is awaited, and there is always a response.
/// Nothing is retried or cached: some operations spend the player's money. The files in requests/ define how each
/// request is sent and its reply read.

#include <string>
#include <vector>

#include "engine/scene/Singletons.h"
#include "server/IdMap.h"
#include "server/Response.h"
#include "server/records/Names.h"

namespace harvale {

class HV_Requests : public SingletonDestroy<HV_Requests> {
    HARVALE_COMPONENT(HV_Requests)
public:
    template <class T>
    using Reply = Task<ResponseOf<T>>;
    // ListReply<Farm> is the same type as Reply<std::vector<Farm>>. A list can be empty, so check
    // before taking its first entry.
    template <class T>
    using ListReply = Task<ResponseOf<std::vector<T>>>;

    /// "Bearer " and the session's token, for pages of the web site.
    std::string GetToken() const;

    // Launch data (Launch.cpp)
    Reply<LaunchData> GetLaunchData();

    // Sign-in and sign-up (SignIn.cpp). `LoginHarvale` and `LoginVerify` check first what was typed.
    Reply<HV_Auth> LoginHarvale(const std::string& mailId, const std::string& password);
    // Takes the mail id and password again together with the codes, so the caller must still have
    // them after LoginHarvale.
    Reply<HV_Auth> LoginVerify(const std::string& mailId, const std::string& password, const std::string& twoFACode,
                               const std::string& mailOtp, bool twoFAEnabled);
    // Yields no HV_Auth. SignupOtp does, and needs these six texts again in the same order,
    // followed by the code.
    Task<Response> SignupHarvale(const std::string& firstName, const std::string& lastName,
                                 const std::string& countryName, const std::string& mailId, const std::string& password,
                                 const std::string& referral);
    Task<Response> SendMailOtp(const std::string& mailId, const std::string& resend);
    Reply<HV_Auth> SignupOtp(const std::string& firstName, const std::string& lastName, const std::string& countryName,
                             const std::string& mailId, const std::string& password, const std::string& referral,
                             const std::string& otp);
    Task<Response> ForgotPassword(const std::string& email, const std::string& otp);
    Reply<AppUpdateData> GetAppUpdateData(const std::string& platform, int version);

    // The player's account (Account.cpp)
    Reply<UserProfile> GetUserProfile();
    Reply<Profile> UpdateProfile(const std::string& firstName, const std::string& lastName);
    Task<Response> VerifyPassword(const std::string& mailId, const std::string& password);
    Task<Response> ResquestAccountRemovalOtp(const std::string& mailId, const std::string& resend);
    // All four arguments are texts, so the compiler does not catch a swap: the removal code comes
    // before the two-factor code.
    Task<Response> RequestAccountRemoval(const std::string& mailId, const std::string& password,
                                         const std::string& removalOtp, const std::string& twoFAOtp);
    Reply<PlayerSettingsList> GetPlayerSettings();
    // Changes one setting for each call. A bool passed as the value converts to 1 or 0.
    Reply<HV_PlayerSettings> UpdatePlayerSettings(const std::string& name, int value);
    Task<Response> Logout();
    Task<Response> EmailVerification();
    Reply<Auth2FA> Auth2FAData();
    Task<Response> AuthEnableOtp2FA(const std::string& OTP, const std::string& secretCode);
    Task<Response> AuthDisableOtp2FA(const std::string& OTP);
    Reply<KYC_Data> GetKYCUrl();
    Task<Response> DeviceLog(const std::string& platform);
    /// Tells the server about a device that gets push messages. `subscription` is its id at the push service.
    Task<Response> UpdateOsDevice(const std::string& subscription, const JsonValue& data);
    Reply<FeatureStatus> GetFeatureStatus();

    // Invited players and totals of the player's activity (Account.cpp)
    Reply<ReferralLadderData> GetReferralLadderData();
    Task<Response> SendReferralNotification(int referralId);
    Reply<double> GetGameActivityCount(const std::string& dataType);

    // Catalogue, store and exchange (Market.cpp)
    Reply<GameAssets> GetGameAssets();
    ListReply<Package> GetPackages(const std::string& currency = "multiple");
    // Look ids up with find or contains: at throws for a missing id, and operator[] adds an empty
    // entry for it.
    Reply<IdMap<Tickers>> GetTickers();              ///< by market id
    Reply<IdMap<std::vector<Market>>> GetMarkets();  ///< by the asset that is traded
    Reply<StoreAssets> GetStoreAssets();
    ListReply<Currency> GetCurrencies();
    ListReply<TradeHistoryData> GetTradeHistory(int page, int limit);
    // The value is a text and must be parsed before any arithmetic.
    Reply<std::string> GetOldPortfolioValue();

    // Wallet (Wallet.cpp)
    Reply<WalletAddress> GetWalletDepositAddress(std::string currency);
    // The page comes before the limit here and in the other paged lists: GetWithdraws(2, 50) asks
    // for page 2 with a limit of 50.
    ListReply<Withdraws> GetWithdraws(int page, int limit);
    ListReply<Deposits> GetDeposits(int page, int limit);
    // The call itself sends the withdrawal, so dropping the task does not cancel it, and a second
    // call is a second request. Both ids are ints, so swapping them compiles.
    Reply<Withdraws> WithdrawAmount(double amount, int beneficiary_id, const std::string& currency, int tokenId,
                                    const std::string& otp);
    ListReply<Beneficiary> GetBeneficiaries();
    Reply<Beneficiary> AddBeneficiary(const std::string& currency, const std::string& address,
                                      const std::string& description, const std::string& name);
    // Keep the pin a text: as a number, 0421 would become 421.
    Reply<Beneficiary> AddBeneficiaryOtp(int beneficiary_id, const std::string& pin);
    // A result without a list does not prove that the address is still there: the removal may have
    // worked and only the loading failed.
    ListReply<Beneficiary> RemoveBeneficiary(int beneficiary_id);  ///< the remaining addresses, if they can be loaded
    // A bare bool carries no reason, so the result can't tell a refused address from a check that
    // failed.
    Task<bool> ValidateTRCNetwork(const std::string& walletAddress);
    Task<bool> ValidateERCNetwork(std::string walletAddress);

    // Farm and layout (Farm.cpp)
    Reply<Farm> GetFarm();
    // The coordinates are texts here but doubles in SearchFarmByLoc, so the caller formats them
    // and chooses the number of decimals.
    Reply<Farm> CreateFarm(const std::string& lat, const std::string& lng, const std::string& name,
                           const std::string& description);
    Reply<Farm> UpdateFarm(const std::string& name, const std::string& description);
    Reply<FarmDetails> GetFarmDetails(int farmId);
    ListReply<Farm> SearchFarmByLoc(double lat, double lng);
    ListReply<Farm> SearchFarmByCode(const std::string& code);
    Reply<Farm> SetFarmName(const std::string& farmName);
    Reply<PlayerAssets> GetAssets();
    Reply<AssetObjects> GetObjectsList();
    Reply<ObjPositions> GetObjPositions();
    // Takes the id of an object, while UpdateObjPosition and DeleteObjPosition take the id of a
    // position. Both are ints, so the compiler accepts one for the other.
    Reply<ObjPosition> CreateObjPosition(int objectId, const std::string& position);
    Reply<ObjPosition> UpdateObjPosition(int positionId, const std::string& position);
    // Takes a whole set of positions in one call, which saves a request for each object when a
    // layout changes.
    Reply<ObjPositions> UpdateAllObjPosition(const std::vector<NewGridPosition>& newGridPositions);
    Task<Response> DeleteObjPosition(int positionId);

    // Crops (Crops.cpp)
    Reply<LandCropList> GetLandCropList();
    Reply<TreeCropList> GetTreeCropList();
    Reply<LandCrop> SeedLandCrop(const std::string& seedAssetId, int posId, const std::string& landAssetId);
    Reply<LandCrop> WaterLandCrop(int cropId);
    Reply<LandCrop> HarvestLandCrop(int cropId);
    // The tree is named by position and asset, not by a crop id as in HarvestTreeCrop, so the two
    // calls need different ids.
    Reply<TreeCrop> WaterTreeCrop(int posId, const std::string& treeAssetId);
    Reply<TreeCrop> HarvestTreeCrop(int cropId);

    // Animals (Animals.cpp)
    Reply<AnimalSheds> GetAnimalSheds();
    Reply<AnimalHealths> GetAnimalHealths();
    Reply<AnimalFeedsList> GetFeedsList();
    // The word struct is needed: inside the class, the plain name AnimalFeeding means this method,
    // not the record.
    Reply<struct AnimalFeeding> AnimalFeeding(int shedId);
    Reply<AnimalFeedPauseList> GetAnimalFeedPauseList();
    // Callers should not report a failure a second time. The reply has the same type as that of
    // GetAnimalFeedPauseList, so it can replace a list loaded earlier.
    Reply<AnimalFeedPauseList> SetAnimalFeedPause(std::string assetId, int pauseState);  ///< shows failures itself
    ListReply<RestoreAnimalUniqueData> GetRestoreAnimalHealth();
    Task<Response> StartAnimalHealthRestore(const std::string& assetId, int quantity);
    ListReply<AnimalHealthData> GetAnimalHealthHistory(int page, int limit);

    // Water and power structures, weeds (Storages.cpp)
    Reply<StorageData> GetStorageData();
    Task<Response> CollectStorage(int storageId);
    Reply<WeedsPlacementData> GetWeedPlacementData();
    Reply<WeedRewardsData> RequestRemoveWeeds(int placedID);

    // Mills and crafting (Mills.cpp)
    Reply<AvailableMills> GetAvailableMills();
    // cropAmount and millOwnerId are neighbouring ints: with an amount of 5 and owner 812, a swap
    // would ask owner 5 to grind 812.
    Reply<CropGrinding> StartGrinding(const std::string& cropAssetId, int cropAmount, int millOwnerId,
                                      const std::string& millLabel);
    Reply<Grinding> GetGrindings();
    Reply<CraftConfig> GetEnergyCraftConfig();
    Reply<BreedFeed> StartBreedFeedCrafting(int breedFeedQty, const std::string& proAsset);
    Task<Response> CraftEnergy(int energyQty, const std::string& proAsset, const std::string& normalAsset);

    // Token conversion and token mining (Tokens.cpp)
    Reply<GcAssets> GetGcAssets();
    Reply<GcExtracts> GetGcExtracts();
    // quantity is an int, so 2.5 is cut to 2 without an error, whereas ConvertGcToAsset takes
    // fractions.
    Reply<Conversion> ConvertExtractToGc(const std::string& assetId, int quantity, double difficulty);
    Reply<Conversion> ConvertGcToAsset(const std::string& assetId, double amount, bool isSh);
    Reply<std::string> GetHVXMiningConfigData();  ///< a JSON list as a text
    Task<Response> MineHVX(const std::string& assetId, int quantity);
    Reply<Conversion> CollectHVXFromMining(const std::string& miningId, const std::string& version);
    ListReply<ActiveHVXMiningData> GetActiveHVXMiningsStatus();

    // Asset mining and jobs (Mining.cpp)
    ListReply<MineableAssetData> GetMineableAssets();
    // Three doubles follow the id, and only their order tells them apart: proMix, hvx, then time.
    Task<Response> StartAssetMining(const std::string& id, double proMix, double hvx, double time);
    // Takes the id of a conversion, whereas CollectAssetFromMining takes that of a mine and yields
    // only a response without a record.
    Reply<Conversion> CollectProAssetFromMining(int conversionId);
    Task<Response> CollectAssetFromMining(int mineId);
    ListReply<Conversion> GetActiveProAssetMinings();
    ListReply<ActiveMiningData> GetActiveAssetMinings();
    ListReply<ActiveMiningData> GetActiveAssetMiningsStatus();
    Reply<MiningJobsStatusData> StartSelfMining(int mineId);
    // A job is posted and cancelled by mine and stage, but accepted and advanced by its job id.
    // The flags are easy to swap: PostMiningJob(7, 2, true, false) is private without
    // auto-posting.
    Reply<MiningJobsData> PostMiningJob(int mineId, int stage, bool isPrivate, bool autoPost);
    Reply<MiningJobsData> CancelMiningJob(int mineId, int stage);
    Reply<MiningJobsData> AcceptMiningJob(int jobId);
    Reply<MiningJobsStatusData> UpdateMiningJobProgress(int jobId, std::string miniGameResult);
    Reply<MiningAvatarStatusData> GetMiningAvatarStatus();
    ListReply<MiningJobsData> GetMiningJobList();
    Reply<MiningHistoryList> GetMiningJobHistory(int page, int limit);
    Reply<MiningHistoryList> GetMiningHireHistory(int page, int limit);

    // Experience (Experience.cpp)
    Task<Response> SendCurrentXpLevel(int level);
    ListReply<XPStats> GetProfileXPStats();
    ListReply<XPLeaderboard> GetXPLeaderboards();
    ListReply<XPConfig> GetXPConfig();

    // Superheroes and breeding (Superhero.cpp)
    Reply<ShRooms> GetShRooms();
    Reply<ShRoom> AddShRoom(int roomNo, const std::string& shId, bool isMale);
    Reply<ShRoom> RemoveShRoom(int roomNo, const std::string& shId, bool isMale);
    Reply<BreedingFeedConfig> GetBreedFeedConfig();
    Reply<ActiveBreedingsList> GetActiveBreedings();
    Reply<BreedingFeedHistoryList> GetBreedingFeedHistory(int breedingId);
    Reply<BreedingFeedings> FeedForBreedingOfId(int breedingId);
    Reply<Breedings> BreedingFeedAcknowledgement(int breedingId);
    Reply<Breedings> StartNewBreeding(const std::string& maleAssetId, const std::string& femaleAssetId,
                                      const std::string& generation, double reqFeed);

    // Scores and limits of the mini-games (MiniGames.cpp). `miniGameType` is "bait", "seed" or "wam".
    Reply<int> PostMinigameInitScore(const std::string& miniGameType);  ///< the `rowId` to send with the score
    // rowId and tournamentId are neighbouring ints here and in the other two score calls, so a
    // swap compiles.
    Reply<MiniGameScoreResult> PostFishingScoreData(const std::vector<FishingGameDataLog>& fishingGameDataLogList,
                                                    const std::string& tournamentScore, int rowId, int tournamentId);
    Reply<MiniGameScoreResult> PostSeedDropScoreData(const std::string& score, const std::string& timetaken, int rowId,
                                                     int tournamentId);
    Reply<MiniGameScoreResult> PostWhackAMoleScoreData(const std::string& score, const std::string& timetaken,
                                                       int rowId, int tournamentId);
    Reply<MiniGameCooldownList> GetMiniGameCooldownData();
    Task<Response> BuyMinigameCooldown(const std::string& miniGameType);
    Reply<MiniGameLeaderboardData> GetSeedDropLeaderBoardData();
    Reply<MiniGameLeaderboardData> GetWhackAMoleLeaderboardData();

    // Fishing leaderboards and tournaments (Fishing.cpp)
    Reply<FishingLeaderboardData> GetFishingLeaderBoardData(int limit);
    Reply<FishingTournamentHistoryData> GetFishingHistoryData();
    Reply<SpeedFishingTournamentData> GetSpeedFishingTournament(bool isPayingToJoin);
    // Not a mere check: calling it just to test a code would join the player.
    Task<Response> CheckFishingTourCode(
        const std::string& fishingTournamentKey);  ///< joins the tournament of that code
    Task<Response> GetFishingTourValidity(const std::string& fishingTournamentID);
    Reply<FishingTournamentLeaderboardData> GetFishingTourLboardDetails(const std::string& fishingTournamentId);
    Reply<FishingTournamentList> GetFishingTourList();

    // Daily wheel, seasonal quests, mystery boxes (Rewards.cpp)
    Reply<SpinWheelConfig> GetSpinWheelAssets();
    Reply<SpinWheelResult> GetSpinWheelResult(const std::string& id);
    // Yields the same type as GetSpinWheelAssets, so the wheel can be refreshed from this reply
    // without another request.
    Reply<SpinWheelConfig> BuySpinWheel();
    Reply<SeasonalEventQuest> GetSeasonalEventQuestsData();
    Task<Response> PostClaimForSeasonalEventQuest(int questId);
    Reply<MysteryBox> GetMysteryboxData();
    Reply<MysteryboxReward> PostClaimMysteryBox(int extractId, const std::string& extractName);

    // What belongs to no single farm (WorldData.cpp)
    Reply<GameCountryList> GetCountryList();
    // Covers one country for each call, so the country has to be known before its cities can be
    // loaded.
    Reply<CityList> GetCityList(const std::string& country);
    ListReply<NewsEvent> GetNewsEvents();
    Reply<TaskListContent> GetTaskListContent();
    Reply<TutorialContainer> GetTutorialLinks();
};

}  // namespace harvale
