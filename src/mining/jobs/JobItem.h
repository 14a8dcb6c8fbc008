#pragma once
/// A job on the board: a stage of another player's mining. The row is chosen by a tap.

#include "engine/ui/Toggle.h"
#include "server/records/Mining.h"

namespace harvale {

class JobItem : public Component {
    HARVALE_COMPONENT(JobItem)
public:
    void Init(const MiningJobsData& job);
    int JobId() const { return jobId; }

protected:
    void OnCreate() override;

private:
    int jobId = 0;
    double time = 0, reward = 0;
    Needed<Text> jobIdTxt, playMessageTxt, rewardTxt, coolDownTxt;
    Needed<Toggle> selectBtn;  // the row itself
};

}  // namespace harvale
