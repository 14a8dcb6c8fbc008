#pragma once
/// Congratulates the player on what is worth telling: a round number of harvests, things that are worth more than last
/// week, a good trade... and offers to share it. It listens for the player's deeds, so nobody needs to call it.
///
/// Nothing is shown in the lobby or on other farms; what is missed there is not made up for.

#include <array>

#include "engine/scene/Singletons.h"
#include "hud/sharing/FeedingDays.h"
#include "hud/sharing/Milestones.h"
#include "server/records/Names.h"
#include "session/Deeds.h"

namespace harvale {

struct SharedMoment;

class SocialSharingManager : public SingletonMono<SocialSharingManager> {
    HARVALE_COMPONENT(SocialSharingManager)
protected:
    void OnStart() override;
    void OnEnable() override;

private:
    // Totals
    Task<> LoadEventsData();
    Task<> LoadTotal(Activity activity);
    void Count(const DoneDeed& deed);
    void Add(Activity activity, double count);
    void AnimalsFed(double kinds);
    void WeedHarvested(const std::string& rewardAssetId, double rewardQty);
    void JobsCheck();
    /// True when the total is a milestone, whether or not it was celebrated before.
    bool Check(Activity activity);

    // What the player's things are worth (SharingTrades.cpp)
    Routine PortfolioEventCheck();
    void CheckTrades(const std::vector<TradeHistoryData>& trades);
    void CheckTrade(const TradeHistoryData& trade);
    Routine CelebrateTrade(SharedMoment moment);

    std::array<int, size_t(Activity::Count)> totals{};
    double totalHvxEarned = 0;  // by jobs for others
    FeedingDays feedingDays;
    std::string boughtAssetId, soldAssetId;  // the trades that this visit celebrates
};

}  // namespace harvale
