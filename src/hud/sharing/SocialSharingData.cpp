#include "hud/sharing/SocialSharingData.h"

#include <algorithm>

#include "core/HV_Timer.h"

namespace harvale {
namespace {

constexpr size_t keptDays = 7;

ProcessValue<SocialSharingData> current;

int DaysSince(const std::string& date) {
    return HV_Timer::instance()->GetCurrentTimeDiffInDays(date);
}

}  // namespace

SocialSharingData& SocialSharingData::Get() {
    return *current;
}

void SocialSharingData::SetPortfolioData(const std::string& date, double portfolio, bool eventTriggered) {
    const auto sameDay = std::find_if(portfolioList.begin(), portfolioList.end(),
                                      [&](const PortfolioData& day) { return day.date == date; });
    if (sameDay != portfolioList.end()) {
        if (!eventTriggered) return;
        portfolioList.erase(sameDay);
    }
    portfolioList.insert(portfolioList.begin(), {date, portfolio, eventTriggered});
    if (portfolioList.size() > keptDays) portfolioList.resize(keptDays);
}

bool SocialSharingData::IsPortfolioEventTriggered(const std::string& date) const {
    return std::any_of(portfolioList.begin(), portfolioList.end(),
                       [&](const PortfolioData& day) { return day.date == date && day.eventTriggered; });
}

double SocialSharingData::PortfolioBefore(int wholeDays) const {
    const auto day = std::find_if(portfolioList.begin(), portfolioList.end(),
                                  [&](const PortfolioData& each) { return DaysSince(each.date) >= wholeDays; });
    return day == portfolioList.end() ? 0 : day->portfolio;
}

void SocialSharingData::SetTriggeredTradeData(const TriggeredTradeData& trade) {
    if (!IsTriggeredTradeData(trade)) triggeredTradeDatas.insert(triggeredTradeDatas.begin(), trade);
    std::erase_if(triggeredTradeDatas, [](const TriggeredTradeData& each) { return DaysSince(each.date) > 1; });
}

bool SocialSharingData::IsTriggeredTradeData(const TriggeredTradeData& trade) const {
    return std::count(triggeredTradeDatas.begin(), triggeredTradeDatas.end(), trade) > 0;
}

}  // namespace harvale
