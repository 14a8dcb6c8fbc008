#pragma once
/// Congratulates the player on his successes, such as a round number of harvests, assets that have gained value or a
/// good trade, and offers to share them. It listens for events, so no other code needs to call it.
///
/// Nothing is shown in the lobby or on other farms: a milestone that is reached there is usually missed.

#include <array>

#include "engine/scene/Singletons.h"
#include "hud/sharing/FeedingDays.h"
#include "hud/sharing/Milestones.h"
#include "session/PlayerActions.h"

namespace harvale {

struct SharedMoment;
struct TradeHistoryData;

class SocialSharingManager : public SingletonMono<SocialSharingManager> {
    HARVALE_COMPONENT(SocialSharingManager)
protected:
    void OnStart() override;
    void OnEnable() override;

private:
    // Totals
    Task<> LoadEventsData();
    Task<> LoadTotal(Activity activity);
    void Count(const CompletedAction& action);
    void Add(Activity activity, double count);
    void AnimalsFed(double kinds);
    void WeedHarvested(const std::string& rewardAssetId, double rewardQty);
    void JobsCheck();
    /// Celebrates the total if it is a new milestone. Returns true for every milestone, even if it was celebrated
    /// before.
    bool Check(Activity activity);

    // The value of the player's assets, and trades (SharingTrades.cpp)
    Routine PortfolioEventCheck();
    void CheckTrades(const std::vector<TradeHistoryData>& trades);
    void CheckTrade(const TradeHistoryData& trade);
    Routine CelebrateTrade(SharedMoment moment);

    std::array<int, size_t(Activity::Count)> totals{};
    double totalHvxEarned = 0;  // with jobs for other players
    FeedingDays feedingDays;
    std::string boughtAssetId, soldAssetId;  // assets of this visit's first trades: later ones aren't celebrated
};

}  // namespace harvale
