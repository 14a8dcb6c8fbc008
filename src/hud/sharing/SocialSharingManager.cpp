#include "hud/sharing/SocialSharingManager.h"

#include "core/HV_Timer.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "hud/sharing/SocialSharingUi.h"
#include "server/HV_Requests.h"
#include "server/records/Animals.h"
#include "server/records/Market.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

constexpr double secondsToJobsCheck = 10;

bool IsTree(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    return asset && asset->category == AssetIds::TREE;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(SocialSharingManager, Component)

void SocialSharingManager::OnStart() {
    Listen(*onPlayerAction, [this](const CompletedAction& action) { Count(action); });
    if (LoadGameData::exists()) Run(LoadEventsData());
    CallLater(secondsToJobsCheck, [this] { JobsCheck(); });
}

void SocialSharingManager::OnEnable() {
    StartRoutine(PortfolioEventCheck());
}

// --- What the server has counted so far ------------------------------------------------------------------------------

/// Loads the totals one after the other, so that they don't delay the player's own requests. If one fails, that total
/// stays as it is. Stops early if the player leaves the farm, except during the last three requests.
Task<> SocialSharingManager::LoadEventsData() {
    using enum Activity;
    for (const Activity activity : {CropHarvests, FruitHarvests, Grindings, HvxMined, AnimalsFed}) {
        co_await LoadTotal(activity);
        if (!HasObject()) co_return;
    }
    const auto health = co_await HV_Requests::instance()->GetAnimalHealthHistory(1, 300);
    if (!HasObject()) co_return;
    if (health.success && health.result) feedingDays.Take(*health.result);
    const auto trades = co_await HV_Requests::instance()->GetTradeHistory(1, 10);
    if (!HasObject()) co_return;
    if (trades.success && trades.result) CheckTrades(*trades.result);
    co_await LoadTotal(JobsHired);
    co_await LoadTotal(JobsCompleted);
    const auto earned = co_await HV_Requests::instance()->GetGameActivityCount("total_earn");
    if (earned.success && earned.result) totalHvxEarned = *earned.result;
}

Task<> SocialSharingManager::LoadTotal(Activity activity) {
    const auto reply = co_await HV_Requests::instance()->GetGameActivityCount(MilestonesOf(activity).serverKey);
    if (reply.success && reply.result) totals[int(activity)] = int(Truncate(*reply.result));
}

// --- What the player does --------------------------------------------------------------------------------------------

void SocialSharingManager::Count(const CompletedAction& action) {
    switch (action.what) {
        case PlayerAction::Harvested:
            return Add(IsTree(action.where.id) ? Activity::FruitHarvests : Activity::CropHarvests, 1);
        case PlayerAction::GrindingStarted:
            return Add(Activity::Grindings, 1);
        case PlayerAction::Fed:
            return AnimalsFed(action.count);
        case PlayerAction::GoodsMined:
            return Add(Activity::HvxMined, action.count);
        case PlayerAction::JobPosted:
            ++totals[int(Activity::JobsHired)];  // counts the post, not its games
            return JobsCheck();
        case PlayerAction::WeedCleared:
            return WeedHarvested(action.assetId, action.count);
        default:
            return;
    }
}

/// Adds to a total. A milestone that it jumps over isn't celebrated.
void SocialSharingManager::Add(Activity activity, double count) {
    totals[int(activity)] += int(Truncate(count));
    Check(activity);
}

/// Celebrates the number of days in a row or else the number of feedings, as only one popup can show.
void SocialSharingManager::AnimalsFed(double kinds) {
    const bool isNewDay = feedingDays.Feed(HV_Timer::instance()->GetCurrentTime());
    if (!isNewDay || !IsRoundTotal(feedingDays.Count())) return Add(Activity::AnimalsFed, kinds);
    totals[int(Activity::AnimalsFed)] += int(kinds);
    ShowSharingScreen({SocialSharingConst::ANIMALS_FED_CONSECUTIVE_EVENT, {std::to_string(feedingDays.Count())}});
}

void SocialSharingManager::WeedHarvested(const std::string& rewardAssetId, double rewardQty) {
    if (rewardAssetId.empty()) return;
    ShowSharingScreen({SocialSharingConst::WEED_HARVEST_EVENT,
                       {NumberText(rewardQty), DetailsOf(rewardAssetId)->name},
                       rewardAssetId});
}

void SocialSharingManager::JobsCheck() {
    if (!Check(Activity::JobsHired)) Check(Activity::JobsCompleted);
}

bool SocialSharingManager::Check(Activity activity) {
    const Milestones& milestones = MilestonesOf(activity);
    const int total = totals[int(activity)];
    if (!milestones.contains(total)) return false;
    const std::string storedKey = milestones.storedPrefix + std::to_string(total);
    if (!Services::Settings().Has(storedKey) &&
        ShowSharingScreen({milestones.text, {std::to_string(total), NumberText(totalHvxEarned)}})) {
        Services::Settings().SetInteger(storedKey, total);
        Services::Settings().Save();
    }
    return true;
}

}  // namespace harvale
