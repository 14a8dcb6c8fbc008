#include "mining/jobs/JobItem.h"

#include "core/HV_Timer.h"
#include "engine/text/Numbers.h"
#include "mining/jobs/MiningAvatarStatus.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(JobItem, Component, jobId, time, reward, jobIdTxt, playMessageTxt, rewardTxt, coolDownTxt,
                         selectBtn)

void JobItem::OnCreate() {
    selectBtn->onChosen.Add([this] { MiningAvatarStatus::instance()->ConfirmJobSelection(jobId, time, reward); });
}

void JobItem::Init(const MiningJobsData& job) {
    jobId = job.id;
    time = job.stageTime;
    reward = job.stageFee;
    jobIdTxt->SetText(job.jobCode.empty() ? std::to_string(jobId) : job.jobCode);
    playMessageTxt->SetText("Fishing Mini-game");
    coolDownTxt->SetText(HV_Timer::GetShortTimeInTextFromMin(time * 60));
    rewardTxt->SetText(NumberText(reward) + " hvx");
}

}  // namespace harvale
