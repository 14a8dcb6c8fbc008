#include "mining/jobs/JobHistoryItem.h"

#include "engine/text/Numbers.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(JobHistoryItem, Component, dateTxt, farmNameTxt, earnedTxt, earnLabel)

void JobHistoryItem::Init(const std::string& date, const std::string& activityOrFarm, double amount, bool isSpent) {
    dateTxt->SetText(date);
    farmNameTxt->SetText(activityOrFarm);
    earnedTxt->SetText(NumberText(amount) + " hvx");
    earnLabel->SetText(isSpent ? "Spends" : "Earnings");
}

}  // namespace harvale
