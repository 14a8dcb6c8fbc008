#include "mining/jobs/MiningAvatarStatus.h"

#include <fmt/format.h>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/HV_Timer.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/FeatureIdConst.h"
#include "core/ports/Links.h"
#include "core/ports/ShownFarm.h"
#include "crops_animals/weeds/WeedsController.h"
#include "engine/draw/Palette.h"
#include "engine/text/Numbers.h"
#include "hud/Lobby.h"
#include "hud/PanelButton.h"
#include "hud/tours/Tours.h"
#include "mining/HandOffs.h"
#include "mining/Miner.h"
#include "mining/Minings.h"
#include "mining/jobs/JobHistory.h"
#include "mining/jobs/JobItem.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningAvatarStatus, Panel, findJobsBtn, workHistoryBtn, jobListScreen, avatarStatusTxt,
                         jobStatusIndicatorImg, availableJobCountTxt, jobs, jobPages, jobListScreenLoader,
                         jobListScreenReloadView, jobListScreenReloadBtn, counts, totalEarningsTxt,
                         totalJobsCompletedTxt, totalJobsHiredTxt, infoBtn, rulesScreen, jobTitleTxt, jobMessageTxt,
                         jobRewardTxt, jobReward, playBtn, jobAvailablePanel, jobNotAvailablePanel,
                         jobAvailableDescription, jobNotAvailableTxt, closeBtnJobPanelBtn, startJobBtn, findJobBtn)

namespace {

constexpr int jobsPerPage = 3;

/// Text for a number, such as "12 hvx"; "?" after a failed request.
std::string CountText(const ResponseOf<double>& reply, const char* unit = "") {
    return reply.success && reply.result ? NumberText(*reply.result) + unit : "?";
}

}  // namespace

RegisteredPanel MiningAvatarStatus::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::WORKER_STATUS, [this] { Open(); }},
                   {BillboardPanelCodeConst::JOB_BOARD, [this] { Open(); }}};
    return entry;
}

void MiningAvatarStatus::OnStart() {
    findJobsBtn->onChanged.Add([this](bool isOn) { isOn ? OpenJobsScreen() : StopRoutine(refresh); });
    workHistoryBtn->onChanged.Add([](bool isOn) {
        if (isOn && !linksPort.hasReceivedLink()) Tours::Open("AvatarStatusOnboarding");
    });
    jobPages->onTurned.Add([this](int page) { ShowJobs(page); });
    jobListScreenReloadBtn->onClick.Add([this] {
        Run(LoadStatusData());
        Run(LoadCounts());
        Run(LoadJobList());
    });
    infoBtn->onClick.Add([this] { rulesScreen->Open(); });
    playBtn->onClick.Add([this] { return ConfirmSelectedJob(); });
    BindSharedJob();
    LeaveSelection();
    Listen(*Miner::onTold, [this] {
        const bool isAway = Miner::instance()->IsAway();
        if (std::exchange(wasAway, isAway) && !isAway) WelcomeMiner();
        if (isOpened && !isAway) Run(OpenSharedJob());
        TellLoaded(MINER, true);
        ShowStatus();
        OnAvatarWorkStatus->Raise(isAway, 0, "Asset");
    });
    if (shownFarm != FarmType::PLAYER_FARM) return;
    CheckReturnFromTask();
    Run(CheckSharedJob());
}

void MiningAvatarStatus::CheckReturnFromTask() {
    const bool isBack = HandOffs::returnFromTask->IsFresh();
    HandOffs::returnFromTask->givenAt = 0;  // used only once: a later return to the farm must not open the board
    if (isBack) Open();
}

// --- Opening and closing ---------------------------------------------------------------------------------------------

void MiningAvatarStatus::OnOpened() {
    findJobsBtn->SetWithoutEvent(true);
    OpenJobsScreen();
    Run(LoadCounts());
}

void MiningAvatarStatus::OnClosing() {
    StopRoutine(refresh);
    for (const char* tour : {"AvatarJobsOnboarding", "AvatarStatusOnboarding"}) Tours::Close(tour);
    const bool isAtFarm = shownFarm == FarmType::PLAYER_FARM && !Lobby::IsInLobby() && !PanelRegistry::IsAnyOpen();
    if (isAtFarm && WeedsController::exists()) WeedsController::instance()->InitOnboarding();
}

void MiningAvatarStatus::OnHidden() {
    LeaveSelection();
}

void MiningAvatarStatus::OpenJobsScreen() {
    Run(LoadStatusData());
    if (!MayUseFeature(FeatureIdConst::FEATURE_JOBS_DASHBOARD)) return;
    StopRoutine(refresh);
    refresh = StartRoutine(RefreshJobs());
    if (!linksPort.hasReceivedLink()) Tours::Open("AvatarJobsOnboarding");
    MobileAnalyticsService::instance()->LogEvent(AnalyticsConst::JOB_BOARD_VISIT);
}

/// Reloads the list of jobs every 30 s, until the board closes or shows another page.
Routine MiningAvatarStatus::RefreshJobs() {
    constexpr double secondsBetween = 30;
    while (true) {
        Run(LoadJobList());
        co_await Seconds(secondsBetween);
    }
}

// --- The miner -------------------------------------------------------------------------------------------------------

/// Call it when the miner is free again. Reloads the earnings on an open board. Opens a closed one if a job from a link
/// has waited for him.
void MiningAvatarStatus::WelcomeMiner() {
    if (!isOpened) return Run(CheckSharedJob());
    Run(LoadCounts());
    for (const Ref<JobHistory>& page : object().GetComponentsInChildren<JobHistory>()) page->Renew();
}

Task<> MiningAvatarStatus::LoadStatusData() {
    const bool isKnown = co_await Miner::instance()->Ask();
    if (HasObject()) TellLoaded(MINER, isKnown);
}

/// Shows the miner's state. While he is at work, no job can be played; seconds show only in his last minute.
void MiningAvatarStatus::ShowStatus() {
    const Ref<Miner> miner = Miner::instance();
    const double left = miner->MinutesLeft(), minutes = left > 1 ? double(Truncate(left)) : left;
    const std::string text = miner->IsFree()    ? "Available"
                             : !miner->IsAway() ? "?"
                             : minutes > 0      ? "Occupied For " + HV_Timer::GetLongTimeInTextFromMin(minutes)
                                                : "OCCUPIED";
    avatarStatusTxt->SetText("Your miner: " + text);
    jobStatusIndicatorImg->SetColor(Palette::Get(miner->IsFree() ? "success" : "warning"));
    playBtn->SetInteractable(miner->IsFree() && chosenJob != 0);
    playBtn->SetCaption(miner->IsAway() ? "Miner is Occupied" : "Play");
}

void MiningAvatarStatus::OnSecond() {
    if (isOpened) ShowStatus();
}

Task<> MiningAvatarStatus::LoadCounts() {
    const Ref<HV_Requests> server = HV_Requests::instance();
    Task<ResponseOf<double>> earning = server->GetGameActivityCount("total_earn");
    Task<ResponseOf<double>> working = server->GetGameActivityCount("total_jobs");
    Task<ResponseOf<double>> hiring = server->GetGameActivityCount("total_hire");
    const auto earned = co_await earning;
    const auto done = co_await working;
    const auto given = co_await hiring;
    if (!HasObject()) co_return;
    TellLoaded(COUNTS, earned.success && done.success && given.success);
    totalEarningsTxt->SetText(CountText(earned, " hvx"));
    totalJobsCompletedTxt->SetText(CountText(done));
    totalJobsHiredTxt->SetText(CountText(given));
}

void MiningAvatarStatus::TellLoaded(LoadedPart part, bool isThere) {
    isMissing[part] = !isThere;
    const bool isAnyMissing = std::ranges::find(isMissing, true) != std::end(isMissing);
    jobListScreenReloadView->SetActive(isAnyMissing);
    counts->SetActive(!isAnyMissing);
}

// --- Jobs ------------------------------------------------------------------------------------------------------------

Task<> MiningAvatarStatus::LoadJobList() {
    const Latest::Turn turn = jobLists.Begin(jobListScreenLoader);
    const auto reply = co_await HV_Requests::instance()->GetMiningJobList();
    if (!turn.Counts()) co_return;
    TellLoaded(JOBS, reply.success);
    if (!reply.success) co_return;
    miningJobsList = reply.result.value_or(std::vector<MiningJobsData>());
    availableJobCountTxt->SetText(fmt::format("Active  • {}", miningJobsList.size()));
    ShowJobs(jobPages->Page());
    const bool isChosenThere =
        std::ranges::find(miningJobsList, chosenJob, &MiningJobsData::id) != miningJobsList.end();
    if (chosenJob != 0 && !isChosenThere && !isChosenJobPrivate) LeaveSelection();
}

/// Shows a page of the list, and marks the chosen job if it is there.
void MiningAvatarStatus::ShowJobs(int page) {
    jobPages->Show(page, jobsPerPage, int(miningJobsList.size()));
    const size_t first = std::min(size_t(jobPages->Page()) * jobsPerPage, miningJobsList.size());
    const size_t end = std::min(first + jobsPerPage, miningJobsList.size());
    jobs->GetComponent<ToggleGroup>()->SetAllOff(false);
    jobs->Show<JobItem>(std::span(miningJobsList).subspan(first, end - first),
                        [this](JobItem& row, const MiningJobsData& job) {
                            row.Init(job);
                            row.GetComponent<Toggle>()->SetWithoutEvent(job.id == chosenJob);
                        });
}

void MiningAvatarStatus::ConfirmJobSelection(int jobId, double time, double reward) {
    chosenJob = jobId;
    isChosenJobPrivate = time == 0;
    jobTitleTxt->SetText("Complete the mini-game");
    const std::string lockedFor =
        time != 0 ? fmt::format("locked for {} hrs", NumberText(time)) : "locked till mining completes";
    jobMessageTxt->SetText(
        "Once you complete the mini-game successfully, your miner will be assigned to a mining and " + lockedFor);
    jobReward->SetActive(reward > 0);
    jobRewardTxt->SetText(NumberText(reward) + " hvx");
    ShowStatus();
}

void MiningAvatarStatus::LeaveSelection() {
    chosenJob = 0;
    jobs->GetComponent<ToggleGroup>()->SetAllOff(false);
    jobTitleTxt->SetText("Your miner");
    jobMessageTxt->SetText("Choose a job. After a round at the lake he is at work, and you earn the fee.");
    jobReward->SetActive(false);
    ShowStatus();
}

/// The board can't be closed during the request: once the job is accepted, the lake opens.
Task<> MiningAvatarStatus::ConfirmSelectedJob() {
    closeBtn->SetInteractable(false);
    MobileAnalyticsService::instance()->JobGamePanelOpened();
    const int jobId = chosenJob;  // the player may tap another one meanwhile
    const auto reply = co_await Minings::TakeJob(jobId);
    if (!HasObject()) co_return;
    closeBtn->SetInteractable(true);
    if (reply.success && reply.result) co_return Minings::GoToLake(jobId, *reply.result);
    ShowFailure(reply);
    if (reply.IsFinal() && isChosenJobPrivate && chosenJob == jobId) LeaveSelection();
    co_await LoadJobList();
}

}  // namespace harvale
