#pragma once
/// A row for a past job, with the HVX earned or spent.

#include "engine/ui/Graphic.h"

namespace harvale {

class JobHistoryItem : public Component {
    HARVALE_COMPONENT(JobHistoryItem)
public:
    void Init(const std::string& date, const std::string& activityOrFarm, double amount, bool isSpent);

private:
    Needed<Text> dateTxt, farmNameTxt, earnedTxt, earnLabel;
};

}  // namespace harvale
