#pragma once
/// What the player's things were worth on the last days, and the trades that were celebrated. It lasts until the game
/// ends or the player signs out.

#include <string>
#include <vector>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct PortfolioData {
    std::string date;  ///< a day of the server's, such as "Wednesday, May 1, 2024"
    double portfolio = 0;
    bool eventTriggered = false;  ///< its growth was celebrated on that day
};

struct TriggeredTradeData {
    std::string date;  ///< of the trade, as the server writes it
    std::string assetId;
    std::string tradeType;  ///< "buy" or "sell"
    bool operator==(const TriggeredTradeData&) const = default;
};

class SocialSharingData {
public:
    static SocialSharingData& Get();

    /// A day keeps its first value until a celebration takes its place.
    void SetPortfolioData(const std::string& date, double portfolio, bool eventTriggered);
    bool IsPortfolioEventTriggered(const std::string& date) const;
    /// Of yesterday or the last day before it that is known; 0 for none.
    double GetLastUpdatedPortfolio() const { return PortfolioBefore(1); }
    /// Of the last known day that is more than 5 days ago; 0 for none.
    double GetLastWeekPortfolio() const { return PortfolioBefore(6); }

    void SetTriggeredTradeData(const TriggeredTradeData& trade);
    bool IsTriggeredTradeData(const TriggeredTradeData& trade) const;

private:
    double PortfolioBefore(int wholeDays) const;

    std::vector<PortfolioData> portfolioList;  // newest first
    std::vector<TriggeredTradeData> triggeredTradeDatas;
};

}  // namespace harvale
