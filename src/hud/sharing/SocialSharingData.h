#pragma once
/// The total value of the player's assets on the last days, and the trades that were celebrated. Both are lost when the
/// game ends or the player signs out.

#include <string>
#include <vector>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct PortfolioData {
    std::string date;  ///< a day in the server's time, such as "Wednesday, May 1, 2024"
    double portfolio = 0;
    bool eventTriggered = false;  ///< the value's growth was celebrated on that day
};

struct TriggeredTradeData {
    std::string date;  ///< when the trade was made, as the server writes it
    std::string assetId;
    std::string tradeType;  ///< "buy" or "sell"
    bool operator==(const TriggeredTradeData&) const = default;
};

class SocialSharingData {
public:
    static SocialSharingData& Get();

    /// Stores a day's value. A later call for the same day counts only if it reports a celebration.
    void SetPortfolioData(const std::string& date, double portfolio, bool eventTriggered);
    bool IsPortfolioEventTriggered(const std::string& date) const;
    /// The value of yesterday, or of the last known day before; 0 for none.
    double GetLastUpdatedPortfolio() const { return PortfolioBefore(1); }
    /// The value of the last known day that is more than 5 days ago; 0 for none.
    double GetLastWeekPortfolio() const { return PortfolioBefore(6); }

    void SetTriggeredTradeData(const TriggeredTradeData& trade);
    bool IsTriggeredTradeData(const TriggeredTradeData& trade) const;

private:
    double PortfolioBefore(int wholeDays) const;

    std::vector<PortfolioData> portfolioList;  // newest first
    std::vector<TriggeredTradeData> triggeredTradeDatas;
};

}  // namespace harvale
