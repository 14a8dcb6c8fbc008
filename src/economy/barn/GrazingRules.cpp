/*
 * Works out from the launch settings and an animal's last move whether it may go out to graze, and
 * puts that into words for the player. GrazingState::Of reads the stored state, GrazingDaysOf
 * picks the limits that apply, and ViewOf combines the two into a status line and a flag. Limits
 * come in days, but all waits are counted in minutes.
 */
#include "economy/barn/GrazingRules.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr const char* stateMessage = "Animal is sent for grazing. It will return in {}";
constexpr const char* lockedStateMessage = "Animal is in the shed. Wait for {} to send it back for grazing.";
constexpr const char* finalStateMessage = "Animal will returning from grazing within 1 hour.";

}  // namespace

GrazingState GrazingState::Of(const std::string& animalId) {
    GrazingState state{.isOut = AllAssetsData::instance()->GetIsAnimalFeedPause(animalId)};
    const std::string since = AllAssetsData::instance()->GetAnimalPauseUpdatedTime(animalId);
    // An empty time leaves the minutes unset, which GetPauseStatusChangeWaitTime turns into a wait
    // of 0.
    if (!since.empty()) state.minutesSinceLastAction = HV_Timer::instance()->GetCurrentTimeDiffInMin(since);
    return state;
}

int GetPauseStatusChangeWaitTime(const GrazingState& state, GrazingDays days) {
    constexpr int minutesOfDay = 24 * 60;
    if (!state.minutesSinceLastAction) return 0;
    // With 2 days of rest and 3000 minutes passed this gives 2880 - 3000 = -120, so ViewOf lets
    // the animal graze.
    return (state.isOut ? days.out : days.rest) * minutesOfDay - *state.minutesSinceLastAction;
}

GrazingView ViewOf(const GrazingState& state, GrazingDays days) {
    constexpr int lastHour = 60;
    const int wait = GetPauseStatusChangeWaitTime(state, days);
    const std::string waitText = HV_Timer::GetShortTimeInTextFromMin(wait);
    // At 60 minutes or less, overdue animals included, the text no longer names a time.
    if (state.isOut) return {wait > lastHour ? fmt::format(stateMessage, waitText) : finalStateMessage};
    if (wait > 0) return {fmt::format(lockedStateMessage, waitText)};
    return {"Animal is in the shed", true};
}

Maybe<GrazingDays> GrazingDaysOf(const AssetDetails& animal) {
    const Settings& settings = AllAssetsData::instance()->launchData->settings;
    const Maybe<FeedPauseConfig>& rules = settings.feed_pause_config;
    const bool isTrial = FindBy(settings.trial_assets_config.assets, &Trial_assets_data::id, animal.id);
    if (!rules || !animal.feedable || animal.category == AssetIds::SUPER_HERO || isTrial) return {};
    if (!animal.isProAsset) return GrazingDays{rules->lockTimeInterval, rules->releaseTimeInterval};
    if (rules->pro.enabled != 1) return {};
    return GrazingDays{rules->pro.proLockTimeInterval, rules->pro.proReleaseTimeInterval};
}

Decimal GrazingFee(const AssetDetails& animal) {
    const FeedConfig* rule = FeedRuleOf(animal.id);
    // The fee counts per animal: 2 for each of 5 animals makes 10. Without a feed rule it is zero.
    return rule ? rule->takesWithDifficulty.hibernation_fee * Decimal(animal.totalBalance) : Decimal();
}

}  // namespace harvale
