#pragma once
/// The settings block of the launch data: switches, page addresses and rules that the server sets for every player.

#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "server/Maybe.h"
#include "server/records/Mills.h"
#include "server/records/WorldData.h"

namespace harvale {

/// Addresses of the pages that open inside the game, one for each topic.
struct Web_view_urls {
    std::string shTerms, blog, gcConversion, wallet, funds, myAssets, exchange, terms, privacy, offerTerms, store,
        referral, hvxUnlock, hibernationFee, hibernationBlog, poweruseBlog, greaseuseBlog, animalAppetite, healthBoost,
        spinThewheel, kycPage, kycStart, fishTournamentblog, referralLadderBlog, pvtTournament, difficultyBlog,
        speedFishingBlog, superheroMiningBlog, proassetMiningBlog, aboutBiome, assetMiningBlog, armyApp, shHouse,
        shBreed, aboutAnimals, supportPage, wamInfo, seedDropInfo, baitFishingInfo, SeasonalEventInfo, craftingInfo,
        mysteryBoxInfo;

    HARVALE_RECORD(Web_view_urls, shTerms, blog, gcConversion, wallet, funds, myAssets, exchange, terms, privacy,
                   offerTerms, store, referral, hvxUnlock, hibernationFee, hibernationBlog, poweruseBlog, greaseuseBlog,
                   animalAppetite, healthBoost, spinThewheel, kycPage, kycStart, fishTournamentblog, referralLadderBlog,
                   pvtTournament, difficultyBlog, speedFishingBlog, superheroMiningBlog, proassetMiningBlog, aboutBiome,
                   assetMiningBlog, armyApp, shHouse, shBreed, aboutAnimals, supportPage, wamInfo, seedDropInfo,
                   baitFishingInfo, SeasonalEventInfo, craftingInfo, mysteryBoxInfo)
};

struct WebViewUrl {
    std::string name, url;

    HARVALE_RECORD(WebViewUrl, name, url)
};

/// Links that show as a row of buttons.
struct Webview_Url_Btns {
    bool enabled = false;
    std::vector<WebViewUrl> urls;

    HARVALE_RECORD(Webview_Url_Btns, enabled, urls)
};

struct HousePerLevel {
    int level = 0, house = 0;

    HARVALE_RECORD(HousePerLevel, level, house)
};

struct RoomPerHouse {
    int house = 0, room = 0;

    HARVALE_RECORD(RoomPerHouse, house, room)
};

/// A link inside a point of the terms.
struct ReadMore {
    std::string text, link;

    HARVALE_RECORD(ReadMore, text, link)
};

struct ShPointLink {
    ReadMore READ_MORE, CLICK_HERE;

    HARVALE_RECORD(ShPointLink, READ_MORE, CLICK_HERE)
};

struct ShSubPointsChildren {
    std::string text;

    HARVALE_RECORD(ShSubPointsChildren, text)
};

struct ShPoints {
    std::string text;
    std::vector<ShSubPointsChildren> children;
    ShPointLink links;

    HARVALE_RECORD(ShPoints, text, children, links)
};

/// A section of the terms of the superhero house.
struct SuperHeroTerms {
    std::string title;
    std::vector<ShPoints> points;

    HARVALE_RECORD(SuperHeroTerms, title, points)
};

struct SuperHeroConfig {
    std::vector<HousePerLevel> housePerLevel;
    std::vector<RoomPerHouse> roomPerHouse;
    int maxLevel = 0, roomLockTime = 0;
    std::vector<SuperHeroTerms> terms;

    HARVALE_RECORD(SuperHeroConfig, housePerLevel, roomPerHouse, maxLevel, roomLockTime, terms)
};

struct Trial_assets_data {
    int balance = 0;
    std::string id;

    HARVALE_RECORD(Trial_assets_data, balance, id)
};

/// The pack that a new player may try.
struct Trial_assets_config {
    int expiry = 0, first_notice = 0, last_notice = 0;
    std::vector<Trial_assets_data> assets;

    HARVALE_RECORD(Trial_assets_config, expiry, first_notice, last_notice, assets)
};

/// The mills that grind trial corn, for free.
struct Trial_mills_config {
    int enabled = 0;
    Owner owner;
    std::vector<Mill> mills;

    HARVALE_RECORD(Trial_mills_config, enabled, owner, mills)
};

/// When the game asks for a rating.
struct RateUsConfig {
    int enabled = 0, no_of_days_to_show_popup = 0, remind_me_later_time = 0, rate_us_cool_off_time_in_days = 0,
        feedback_cool_off_time_in_days = 0;
    std::string feedback_form_url;

    HARVALE_RECORD(RateUsConfig, enabled, no_of_days_to_show_popup, remind_me_later_time, rate_us_cool_off_time_in_days,
                   feedback_cool_off_time_in_days, feedback_form_url)
};

/// Texts and links of an invitation.
struct Referral_Details {
    std::string content, shareMessage, imageUrl, inviteUrl;

    HARVALE_RECORD(Referral_Details, content, shareMessage, imageUrl, inviteUrl)
};

struct TopAsset {
    std::string id;
    int rank = 0;

    HARVALE_RECORD(TopAsset, id, rank)
};

/// What the shop shows as trending.
struct Top_Assets {
    std::vector<TopAsset> assets;

    HARVALE_RECORD(Top_Assets, assets)
};

struct SpecialEventConfig {
    std::string name, image_url, web_view_url;
    bool enabled = false;

    HARVALE_RECORD(SpecialEventConfig, name, image_url, web_view_url, enabled)
};

struct Banner {
    std::string imageUrl, webUrl;
    bool clickable = false, inApp = false;
    std::string panel;  ///< code of the panel that the banner opens

    HARVALE_RECORD(Banner, imageUrl, webUrl, clickable, inApp, panel)
};

/// The banners of the lobby.
struct BillboardSettings {
    std::vector<Banner> banners;

    HARVALE_RECORD(BillboardSettings, banners)
};

/// The feed pause of pro assets.
struct Pro {
    int enabled = 0, proLockTimeInterval = 0, proReleaseTimeInterval = 0;

    HARVALE_RECORD(Pro, enabled, proLockTimeInterval, proReleaseTimeInterval)
};

struct FeedPauseConfig {
    int lockTimeInterval = 0, releaseTimeInterval = 0;
    Pro pro;

    HARVALE_RECORD(FeedPauseConfig, lockTimeInterval, releaseTimeInterval, pro)
};

/// Power that collecting water takes.
struct WaterStoragePowerConfig {
    int enabled = 0;
    Decimal power_required;
    std::vector<std::string> src_asset;

    HARVALE_RECORD(WaterStoragePowerConfig, enabled, power_required, src_asset)
};

/// Power that grinding one crop takes, by the crop's asset id.
struct PowerRequired {
    float coc = 0, cac = 0, aft = 0, bft = 0, oft = 0, coct = 0;

    HARVALE_RECORD(PowerRequired, coc, cac, aft, bft, oft, coct)
};

struct MillPowerConfig {
    int enabled = 0, min_balance = 0;
    PowerRequired power_required;

    HARVALE_RECORD(MillPowerConfig, enabled, min_balance, power_required)
};

/// Grease that collecting power takes.
struct LubricantPowerConfig {
    int enabled = 0;
    Decimal grease_required;
    std::vector<std::string> src_asset;

    HARVALE_RECORD(LubricantPowerConfig, enabled, grease_required, src_asset)
};

/// The layout of a notice: the member that is 1 names it.
struct CustomNotificationType {
    int image = 0, headerImage = 0, headerImageBtn = 0, headerSubImgBtn = 0;

    HARVALE_RECORD(CustomNotificationType, image, headerImage, headerImageBtn, headerSubImgBtn)
};

/// A notice that the server defines.
struct CustomNotification {
    int enabled = 0;
    CustomNotificationType type;
    int id = 0;
    std::string heading, subHeading, image, btnText1, btnTxt2, webUrl;
    int revealTime = 0;    ///< minutes before the notice shows
    int displayCount = 0;  ///< how often the notice shows at most

    HARVALE_RECORD(CustomNotification, enabled, type, id, heading, subHeading, image, btnText1, btnTxt2, webUrl,
                   revealTime, displayCount)
};

struct FeaturesEnabledConfig {
    int asset_mining = 0, hvx_mining_v1 = 0, hvx_mining_v2 = 0;

    HARVALE_RECORD(FeaturesEnabledConfig, asset_mining, hvx_mining_v1, hvx_mining_v2)
};

/// Rules for one way of fishing.
struct FishingConfig {
    int enabled = 0;
    std::string type;
    int gameTime = 0, targetScore = 0, totalRewards = 0;
    std::string currency;
    float pool = 0;
    std::vector<int> rewardPools;
    float houseCut = 0;  ///< percent of the pool that is not paid out
    float fee = 0, reelSpeedsmall = 0, reelSpeedemed = 0, reelSpeedlarge = 0;
    int bonusFactor = 0, bonusSmall = 0, bonusMed = 0, bonusLarge = 0;

    HARVALE_RECORD(FishingConfig, enabled, type, gameTime, targetScore, totalRewards, currency, pool, rewardPools,
                   houseCut, fee, reelSpeedsmall, reelSpeedemed, reelSpeedlarge, bonusFactor, bonusSmall, bonusMed,
                   bonusLarge)
};

/// The fishing round that a mining stage takes.
struct Mine {
    int gameTime = 0, targetScore = 0;

    HARVALE_RECORD(Mine, gameTime, targetScore)
};

struct FishingConfigs {
    int enabled = 0;
    FishingConfig baitFishing, speedFishing;
    Mine mine;

    HARVALE_RECORD(FishingConfigs, enabled, baitFishing, speedFishing, mine)
};

struct PaidSpin {
    int spin = 0, fee = 0;

    HARVALE_RECORD(PaidSpin, spin, fee)
};

/// Prices of further spins of the daily wheel.
struct SpinWheelLaunchConfig {
    int enabled = 0, max_paid_spins = 0;
    std::vector<PaidSpin> paid_spins;
    std::string currency;

    HARVALE_RECORD(SpinWheelLaunchConfig, enabled, max_paid_spins, paid_spins, currency)
};

struct GameThemeEvent {
    int christmas = 0, halloween = 0;

    HARVALE_RECORD(GameThemeEvent, christmas, halloween)
};

struct MaintenanceConfig {
    int enabled = 0;  ///< 1 = the game is closed

    HARVALE_RECORD(MaintenanceConfig, enabled)
};

/// How often one mini-game may be played.
struct MiniGameCooldownConfigData {
    bool enabled = false;
    int max_no_games = 0;  ///< plays before the pause
    int cooldown_time = 0;
    float buyout_amt_hvx = 0;  ///< price to end the pause at once

    HARVALE_RECORD(MiniGameCooldownConfigData, enabled, max_no_games, cooldown_time, buyout_amt_hvx)
};

struct MiniGameCooldownConfig {
    MiniGameCooldownConfigData bait, wam, seed;

    HARVALE_RECORD(MiniGameCooldownConfig, bait, wam, seed)
};

/// Settings that are `Maybe` may be missing: their feature is then off.
struct Settings {
    TutorialContainer youtube_tutorials;
    Web_view_urls web_View_Urls;
    SuperHeroConfig superhero_config;
    RateUsConfig rateus_config;
    int bell_feature_enabled = 0;  ///< always 0: not read from the reply
    Trial_assets_config trial_assets_config;
    Trial_mills_config trial_mills_config;
    int in_app_communications_enabled = 0;
    Webview_Url_Btns history_urls;
    int show_next_produce_at = 0;  ///< 1 = the game itself counts up power, between the server's amounts
    Webview_Url_Btns store_urls;
    Referral_Details referral_details;
    Top_Assets top_assets;
    CraftConfig breed_feed_config, pro_mix_config;
    int gc_conversion_enabled = 0;
    SpecialEventConfig special_event_config;
    Maybe<BillboardSettings> billboard_settings;
    Maybe<FeedPauseConfig> feed_pause_config;
    std::string mill_fee_currency;
    Maybe<WaterStoragePowerConfig> water_storage_power_config;
    Maybe<MillPowerConfig> mill_power_config;
    Maybe<LubricantPowerConfig> lubricant_power_config;
    Maybe<CustomNotification> custom_notification;
    FeaturesEnabledConfig featuresEnabled_config;
    Maybe<FishingConfigs> fishingConfig;
    Maybe<SpinWheelLaunchConfig> spinWheelLaunch_config;
    Maybe<GameThemeEvent> gameThemeEvent;
    Maybe<MaintenanceConfig> maintenanceLaunchConfig;
    bool kyc_enabled = false;
    Maybe<MiniGameCooldownConfig> minigame_cooldown;
};

}  // namespace harvale
