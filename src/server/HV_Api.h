#pragma once
/// The endpoint table: the paths of all requests to the game's API. HV_Api.cpp has those of streams and web pages.

#include <string>
#include <string_view>

#include "server/RequestFields.h"

namespace harvale {

/// Path of an endpoint. Converts to its full address on the servers in use.
class ServerUrl {
public:
    constexpr explicit ServerUrl(std::string_view path) : path(path) {}

    operator std::string() const;
    /// The address with the value, encoded, in the place of "{0}".
    std::string With(const RequestValue& value) const;
    /// The address with a query of these fields, encoded.
    std::string Query(const RequestFields& fields) const;
    /// The address on the live API, even while the test servers are in use.
    std::string OnLive() const;

private:
    std::string_view path;
};

class HV_Api {
public:
    /// Addresses of the servers in use, as the settings have them. The game always starts with the live servers.
    static const std::string& domain();
    static const std::string& socket_domain();
    static const std::string& web_Domain();
    /// The live API, even while the test servers are in use.
    static const std::string& prod_Domain();
    static bool IsTestAPI();
    /// 1 chooses the live servers, any other number the test servers. Requests under way keep their address.
    static void ChangeDomain(int pdt);

    /// Address of one of the exchange's streams. `token` is that of the player's session.
    static std::string streamUrl(std::string_view stream, const std::string& token);

    /// Pages of the web site for the system's browser.
    static std::string termsUrl();
    static std::string privacyPolicyUrl();

    static constexpr ServerUrl publicKeyUrl{"publickey.pem"};

    // Launch data
    static constexpr ServerUrl getLaunchDataUrl{"api/v1/game/launch"};

    // Sign-in and sign-up
    static constexpr ServerUrl LoginUrl{"api/v2/game/auth/signin"};
    static constexpr ServerUrl loginVerifyUrl{"api/v2/game/auth/signin/verify_otp"};
    static constexpr ServerUrl SignupUrl{"api/v2/game/auth/signup"};
    static constexpr ServerUrl SignupOtp{"api/v2/game/auth/signup/verify_otp"};
    static constexpr ServerUrl mailOtp{"api/v2/game/auth/signin/otp"};
    static constexpr ServerUrl forgotPasswordUrl{"api/v1/game/auth/forgot_password"};
    static constexpr ServerUrl appUpdateUrl{"api/v1/game/version"};

    // Superhero and breeding
    static constexpr ServerUrl getShRoomsUrl{"api/v1/game/sh/rooms"};
    static constexpr ServerUrl addShRoomUrl{"api/v1/game/sh/add"};
    static constexpr ServerUrl removeShRoomUrl{"api/v1/game/sh/remove"};
    static constexpr ServerUrl getBreedFeedConfig{"api/v1/game/breeding/feed_config"};
    static constexpr ServerUrl getActiveBreedingsUrl{"api/v1/game/breeding"};
    static constexpr ServerUrl getBreedingFeedingHistoryUrl{"api/v1/game/breeding/{0}/feed_history"};
    static constexpr ServerUrl feedForBreedingUrl{"api/v1/game/breeding/{0}/feed"};
    static constexpr ServerUrl breedingHatchAcknowledgeUrl{"api/v1/game/breeding/{0}/acknowledge"};
    static constexpr ServerUrl startNewBreedingUrl{"api/v1/game/breeding"};

    // Account and profile
    static constexpr ServerUrl logoutUrl{"api/v1/game/auth/logout"};
    static constexpr ServerUrl updateProfileUrl{"api/v1/game/player/profile"};
    static constexpr ServerUrl getPlayerSettingsUrl{"api/v1/game/player/settings"};
    static constexpr ServerUrl passwordVerifyUrl{"api/v1/game/auth/delete_acc"};
    static constexpr ServerUrl accounRemovalOtpUrl{"api/v1/game/auth/deleteacc/otp"};
    static constexpr ServerUrl accountRemovalUrl{"api/v1/game/auth/deleteacc/verify_otp"};
    static constexpr ServerUrl emailVerificationUrl{"api/v1/game/auth/send_verify_email"};
    static constexpr ServerUrl auth2FADataUrl{"api/v1/game/auth/otp_qr_code"};
    static constexpr ServerUrl authEnableOTPUrl{"api/v1/game/auth/otp_enable"};
    static constexpr ServerUrl authDisableOTPUrl{"api/v1/game/auth/otp_disable"};
    static constexpr ServerUrl startKYCUrl{"api/v1/game/kyc"};
    static constexpr ServerUrl postDeviceLogUrl{"api/v1/game/devicelog"};
    static constexpr ServerUrl updateOsDeviceUrl{"api/v1/game/update_os_device"};
    static constexpr ServerUrl featuresStatusCheckApiUrl{"api/v1/game/feature_status"};

    // Exchange market data and store
    static constexpr ServerUrl getPackagesUrl{"api/v1/game/store/packages"};
    static constexpr ServerUrl getTickersUrl{"api/v2/peatio/public/markets/tickers"};
    static constexpr ServerUrl getMarketsUrl{"api/v2/peatio/public/markets"};
    static constexpr ServerUrl getStoreAssetList{"api/v1/game/store/list"};
    static constexpr ServerUrl getGameAssetsListUrl{"api/v1/game/assets/list"};
    static constexpr ServerUrl getTradeHistoryUrl{"api/v2/peatio/market/trades"};
    static constexpr ServerUrl currenciesUrl{"api/v2/peatio/public/currencies?limit=300"};
    static constexpr ServerUrl getOldPortfolioValueApiUrl{"api/v1/game/get_portfolio"};

    // Wallet
    static constexpr ServerUrl getWalletDepositAddress{"api/v2/peatio/account/deposit_address/{0}"};
    static constexpr ServerUrl withdrawUrl{"api/v2/peatio/account/withdraws"};
    static constexpr ServerUrl depositUrl{"api/v2/peatio/account/deposits"};
    static constexpr ServerUrl beneficiariesUrl{"api/v2/peatio/account/beneficiaries"};
    static constexpr ServerUrl beneficiaryUrl{"api/v2/peatio/account/beneficiaries/{0}"};
    static constexpr ServerUrl activateBeneficiaryUrl{"api/v2/peatio/account/beneficiaries/{0}/activate"};
    static constexpr ServerUrl erc20ValidationUrl{"api/v1/game/wallet/validateaddress/{0}"};

    // Referral and activity counts
    static constexpr ServerUrl getGameCountUrl{"api/v1/game/game_count"};
    static constexpr ServerUrl referralLadderUrl{"api/v1/game/referral"};
    static constexpr ServerUrl referralNotifyUrl{"api/v1/game/referral/{0}/notify"};

    // Farm and layout
    static constexpr ServerUrl getPlayerAssetsUrl{"api/v1/game/player/asset_balances"};
    static constexpr ServerUrl getObjectsListUrl{"api/v1/game/positions/game_objects"};
    static constexpr ServerUrl objPositionsUrl{"api/v1/game/positions"};
    static constexpr ServerUrl objPositionsV2Url{"api/v2/game/positions"};
    static constexpr ServerUrl objPositionDeleteUrl{"api/v1/game/positions/remove"};
    static constexpr ServerUrl farmUrl{"api/v1/game/farm"};
    static constexpr ServerUrl getFarmDetailsUrl{"api/v1/game/farm/{0}/details"};
    static constexpr ServerUrl searchFarmByLocUrl{"api/v1/game/farm/search_by_loc"};
    static constexpr ServerUrl searchFarmByCodeUrl{"api/v1/game/farm/search_by_code"};
    static constexpr ServerUrl addFarmNameUrl{"api/v1/game/add_farm_name"};

    // Crops
    static constexpr ServerUrl getLandCropListUrl{"api/v1/game/land_crops_status"};
    static constexpr ServerUrl getTreeCropListUrl{"api/v1/game/tree_crops_status"};
    static constexpr ServerUrl seedLandCropUrl{"api/v1/game/crop_seeding"};
    static constexpr ServerUrl waterLandCropUrl{"api/v1/game/land_watering"};
    static constexpr ServerUrl harvestLandCropUrl{"api/v1/game/land_crop_harvesting"};
    static constexpr ServerUrl waterTreeCropUrl{"api/v1/game/tree_watering"};
    static constexpr ServerUrl harvestTreeCropUrl{"api/v1/game/tree_crop_harvesting"};

    // Animals
    static constexpr ServerUrl getAnimalHealthsUrl{"api/v1/game/health_status"};
    static constexpr ServerUrl getAnimalFeedPauseStatusUrl{"api/v1/game/feed_pauses"};
    static constexpr ServerUrl setAnimalFeedPauseUrl{"api/v1/game/feed_pause"};
    static constexpr ServerUrl getFeedsListUrl{"api/v1/game/feed_status"};
    static constexpr ServerUrl animalShedsUrl{"api/v1/game/animal_sheds"};
    static constexpr ServerUrl animalFeedingUrl{"api/v1/game/animal_feed"};
    static constexpr ServerUrl getAnimalHealthHistoryUrl{"api/v1/game/history/animal_health"};
    static constexpr ServerUrl getRestoreAnimalHealthUrl{"api/v1/game/config/animal_health_restore"};
    static constexpr ServerUrl restoreAnimalHealthUrl{"api/v1/game/animal_health_restore"};

    // Storage and weeds
    static constexpr ServerUrl storageDataUrl{"api/v1/game/storage_collects"};
    static constexpr ServerUrl collectStorageUrl{"api/v1/game/collect_asset"};
    static constexpr ServerUrl getWeedsPlacementUrl{"api/v1/game/weed_removal"};
    static constexpr ServerUrl weedsClearUrl{"api/v1/game/clear_weed"};

    // Mills and crafting
    static constexpr ServerUrl startGrindingUrl{"api/v1/game/crop_grinding"};
    static constexpr ServerUrl getActiveGrindsUrl{"api/v1/game/grinding_status"};
    static constexpr ServerUrl getAvblMillsUrl{"api/v1/game/feed_mills"};
    static constexpr ServerUrl getEnergyCraftConfigUrl{"api/v1/game/energy"};
    static constexpr ServerUrl startBreedFeedCraftingUrl{"api/v1/game/sh_breed_feed_crafting"};
    static constexpr ServerUrl craftPromixUrl{"api/v1/game/craft/craft_pro_mix"};

    // Token conversion
    static constexpr ServerUrl getGcAssets{"api/v1/game/gc/assets"};
    static constexpr ServerUrl getGcExtracts{"api/v1/game/gc/extracts"};
    static constexpr ServerUrl convertExtractToGcUrl{"api/v2/game/gc/convert_extract_to_gc"};
    static constexpr ServerUrl convertGcToAssetUrl{"api/v1/game/gc/convert_gc_to_asset"};

    // Token mining
    static constexpr ServerUrl hvxMiningUrl{"api/v1/game/config?data=hvx_mining"};
    static constexpr ServerUrl startHvxMiningUrl{"api/v1/game/mine/hvx"};
    static constexpr ServerUrl getHVXMiningStatusUrl{"api/v1/game/mine/hvx_minings"};
    static constexpr ServerUrl collectHVXFromMining{"api/v1/game/mining/collect_hvx"};

    // Asset mining and jobs
    static constexpr ServerUrl getAssetMiningListUrl{"api/v1/game/config?data=asset_mining"};
    static constexpr ServerUrl startAssetMiningUrl{"api/v1/game/mine/asset"};
    static constexpr ServerUrl getActiveProAssetMinesUrl{"api/v1/game/gc/gc_assets_mining"};
    static constexpr ServerUrl getActiveMiningListUrl{"api/v1/game/mining/status?data=asset_mining&status=in-progress"};
    static constexpr ServerUrl collectProAssetFromMining{"api/v1/game/gc/collect_gc_asset"};
    static constexpr ServerUrl collectAssetMining{"api/v1/game/mining/collect_asset"};
    static constexpr ServerUrl getMiningAvatarStatusUrl{"api/v1/game/mining/avatar_status"};
    static constexpr ServerUrl getMiningJobListUrl{"api/v1/game/mining/get_jobs_list"};
    static constexpr ServerUrl miningAcceptJobUrl{"api/v1/game/mining/accept_job"};
    static constexpr ServerUrl miningInprogressJobUrl{"api/v1/game/mining/inprogress_job"};
    static constexpr ServerUrl getJobHistoryUrl{"api/v1/game/history/job_history"};
    static constexpr ServerUrl getAssetMiningStatusUrl{"api/v1/game/mining/mining_status"};
    static constexpr ServerUrl startSelfMineUrl{"api/v1/game/mining/start_mine"};
    static constexpr ServerUrl hireMinerUrl{"api/v1/game/mining/hire_miner"};
    static constexpr ServerUrl cancelMiningJobUrl{"api/v1/game/mining/cancel_job"};
    static constexpr ServerUrl getHiringHistoryUrl{"api/v1/game/history/hiring_history"};

    // XP
    static constexpr ServerUrl getProfileXPStatsUrl{"api/v1/game/xp/xp_stats"};
    static constexpr ServerUrl getXPLeaderboardsUrl{"api/v1/game/xp/xp_lb"};
    static constexpr ServerUrl getXPConfigUrl{"api/v1/game/xp/xp_config"};
    static constexpr ServerUrl currentXPLevelUpdateUrl{"api/v1/game/xp_user_lvl"};

    // Mini-game scores, limits and leaderboards
    static constexpr ServerUrl postFishingScoreUrl{"api/v1/game/leaderboard"};
    static constexpr ServerUrl getSeedDropLeaderboardUrl{"api/v1/game/sg/leaderboard?limit=10"};
    static constexpr ServerUrl postSeedDropScoreUrl{"api/v1/game/sg/leaderboard"};
    static constexpr ServerUrl getWhackamoleLeaderboardUrl{"api/v1/game/wam/leaderboard?limit=10"};
    static constexpr ServerUrl postWhackamoleScoreUrl{"api/v1/game/wam/leaderboard"};
    static constexpr ServerUrl getMiniGameCooldownUrl{"api/v1/game/minigame/cooldown"};
    static constexpr ServerUrl postMiniGameCooldownBuytUrl{"api/v1/game/minigame/cooldown-buy"};
    static constexpr ServerUrl postMiniGameInitScore{"api/v1/game/initScore"};

    // Fishing leaderboards and tournaments
    static constexpr ServerUrl joinFishingTournamentUrl{"api/v1/game/fishing/tournament/join/{0}"};
    static constexpr ServerUrl checkFishingTournamentUrl{"api/v1/game/fishing/tournament/{0}?check"};
    static constexpr ServerUrl getCurrentFishTourDetailsUrl{"api/v1/game/fishing/tournament/{0}?leaderboard&limit=10"};
    static constexpr ServerUrl getFishTourListUrl{"api/v1/game/fishing/tournaments"};
    static constexpr ServerUrl getFishingLeaderBoardUrl{"api/v1/game/leaderboard"};
    static constexpr ServerUrl getFishingHistoryUrl{"api/v1/game/leaderboard-wins"};
    static constexpr ServerUrl getSpeedFishingUrl{"api/v1/game/fishing/speed"};
    static constexpr ServerUrl joinSpeedFishingUrl{"api/v1/game/fishing/speed?pay"};

    // Spin wheel, seasonal quests and mystery boxes
    static constexpr ServerUrl getSpinWheelAssetsUrl{"api/v1/game/spin_config"};
    static constexpr ServerUrl getSpinWheelResultUrl{"api/v1/game/spin_result"};
    static constexpr ServerUrl buySpinWheelUrl{"api/v1/game/buy_spin"};
    static constexpr ServerUrl getSeasonalEventQuestsUrl{"api/v1/game/quests"};
    static constexpr ServerUrl postClaimSeasonalEventQeustUrl{"api/v1/game/quest_claim"};
    static constexpr ServerUrl getMysteryboxDataUrl{"api/v1/game/mystery_box_config"};
    static constexpr ServerUrl postClaimMysteryBoxUrl{"api/v1/game/mystery_box_result"};

    // World data
    static constexpr ServerUrl getTuteUrl{"api/v1/youtube_tutorials"};
    static constexpr ServerUrl getNewsEventsUrl{"api/v1/game/news_events"};
    static constexpr ServerUrl getCountryListUrl{"api/v2/game/country"};
    static constexpr ServerUrl getCityListUrl{"api/v1/game/city"};
    static constexpr ServerUrl getTasksUrl{"api/v1/game/tasks"};
};

}  // namespace harvale
