// Jobs that come by a link from another player.

#include <fmt/format.h>

#include "analytics/IncomingLink.h"
#include "analytics/MobileAnalyticsService.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "mining/Miner.h"
#include "mining/jobs/MiningAvatarStatus.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {
namespace {

/// True when the player has followed his own link. False, too, when his minings can't be loaded.
Task<bool> IsOwnJob(int jobId) {
    const auto reply = co_await HV_Requests::instance()->GetActiveAssetMiningsStatus();
    const std::vector<ActiveMiningData> minings = reply.result.value_or(std::vector<ActiveMiningData>());
    co_return jobId != 0 && std::ranges::find(minings, jobId, &ActiveMiningData::jobId) != minings.end();
}

}  // namespace

void MiningAvatarStatus::BindSharedJob() {
    closeBtnJobPanelBtn->onClick.Add([] { MobileAnalyticsService::instance()->Served(); });
    startJobBtn->onClick.Add([this] {
        jobAvailablePanel->Close();
        Open();  // the player may have closed the board before the offer came
        ConfirmJobSelection(offeredJob.id, offeredJob.stageTime, offeredJob.stageFee);
        MobileAnalyticsService::instance()->Served();
    });
    findJobBtn->onClick.Add([this] {
        jobNotAvailablePanel->Close();
        Open();
    });
}

/// Does nothing until the farm has a name. Then the job is offered as soon as the board is open and the miner is free.
Task<> MiningAvatarStatus::CheckSharedJob() {
    const Shared<Farm> farm = LoadGameData::instance()->GetFarm();
    if (!MobileAnalyticsService::instance()->isOpenJobPanel() || !farm || farm->name.empty()) co_return;
    const bool isKnown = co_await Miner::instance()->Ask();
    if (HasObject() && isKnown) RestartRoutine(opening, OpenForSharedJob());
}

/// Opens the board once the player has time, unless he has opened it himself and dealt with the offer.
Routine MiningAvatarStatus::OpenForSharedJob() {
    co_await Until([this] { return isOpened || HasPlayerTime(); });
    if (MobileAnalyticsService::instance()->isOpenJobPanel()) Open();
}

Task<> MiningAvatarStatus::OpenSharedJob() {
    if (!MobileAnalyticsService::instance()->isOpenJobPanel()) co_return;
    const IncomingLink link{IncomingLink::Kind::Job, MobileAnalyticsService::instance()->jobId()};
    const int jobId = ParseInteger(link.FirstPart()).value_or(0);
    const bool isOwn = co_await IsOwnJob(jobId);
    if (!HasObject()) co_return;
    if (isOwn) co_return TellJobNotAvailable("This is your own job");
    if (ToLower(link.SecondPart()) == "private") {
        if (jobId != 0) OfferJob(jobId, 0, 0);
        co_return;
    }
    const auto reply = co_await HV_Requests::instance()->GetMiningJobList();
    if (!HasObject() || !reply.success) co_return;
    const std::vector<MiningJobsData> listed = reply.result.value_or(std::vector<MiningJobsData>());
    const auto job = std::ranges::find(listed, jobId, &MiningJobsData::id);
    if (job != listed.end()) co_return OfferJob(jobId, job->stageTime, job->stageFee);
    TellJobNotAvailable("This job is no longer open");
}

void MiningAvatarStatus::TellJobNotAvailable(const std::string& why) {
    jobNotAvailableTxt->SetText(why);
    jobNotAvailablePanel->Open();
    MobileAnalyticsService::instance()->Served();
}

void MiningAvatarStatus::OfferJob(int jobId, double time, double reward) {
    offeredJob.id = jobId;
    offeredJob.stageTime = int(time);
    offeredJob.stageFee = reward;
    const std::string prize = reward > 0 ? NumberText(reward) + " HVX" : "HVX";
    jobAvailableDescription->SetText(fmt::format("Play and complete Job No. {} to earn {}", jobId, prize));
    jobAvailablePanel->Open();
}

}  // namespace harvale
