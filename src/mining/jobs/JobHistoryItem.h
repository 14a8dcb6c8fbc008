#pragma once

#include "engine/ui/Graphic.h"
/// What one job has brought, or cost.

namespace harvale {

class JobHistoryItem : public Component {
    HARVALE_COMPONENT(JobHistoryItem)
public:
    void Init(const std::string& date, const std::string& activityOrFarm, double amount, bool isSpent);

private:
    Needed<Text> dateTxt, farmNameTxt, earnedTxt, earnLabel;
};

}  // namespace harvale
