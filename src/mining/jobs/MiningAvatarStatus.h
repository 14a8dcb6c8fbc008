#pragma once
/// The job board. The player's miner takes stages of other players' minings: after a won round at the lake he is at
/// work for some hours, and the player earns the fee.
///
///     PanelRegistry::OpenByCode(BillboardPanelCodeConst::JOB_BOARD);
///
/// It opens by itself when the player comes back from a round for the miner, or by a link to a job (SharedJobs.cpp).

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/Pager.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "server/records/Mining.h"

namespace harvale {

class MiningAvatarStatus : public SingletonMono<MiningAvatarStatus, Panel> {
    HARVALE_COMPONENT(MiningAvatarStatus)
public:
    /// Raised each time the server has told the miner's state, with: whether he is at work, 0, and "Asset".
    static inline ProcessValue<Event<bool, int, const std::string&>> OnAvatarWorkStatus;

    Task<> LoadStatusData();
    Task<> LoadJobList();
    /// Selects a job and shows its details. `time` is 0 for a private job, which is known only by its link.
    void ConfirmJobSelection(int jobId, double time, double reward);

    /// Opens the board for a job whose link the player has followed, once the miner's state is known and the player has
    /// time.
    Task<> CheckSharedJob();

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;
    void OnSecond() override;

private:
    enum LoadedPart { MINER, COUNTS, JOBS, PART_COUNT };

    void OpenJobsScreen();
    Routine RefreshJobs();
    void ShowStatus();
    void WelcomeMiner();
    Task<> LoadCounts();
    /// Offers a retry as long as any part couldn't be loaded.
    void TellLoaded(LoadedPart part, bool isThere);
    void ShowJobs(int page);
    void LeaveSelection();
    Task<> ConfirmSelectedJob();
    void CheckReturnFromTask();

    // SharedJobs.cpp
    void BindSharedJob();
    Routine OpenForSharedJob();
    Task<> OpenSharedJob();
    void OfferJob(int jobId, double time, double reward);
    void TellJobNotAvailable(const std::string& why);

    std::vector<MiningJobsData> miningJobsList;
    Latest jobLists{*this};
    bool isMissing[PART_COUNT] = {};
    bool wasAway = false;             // the miner was at work at the server's last reply
    int chosenJob = 0;                // 0 for none
    bool isChosenJobPrivate = false;  // private jobs are never in the list
    RoutineId refresh;

    Needed<Toggle> findJobsBtn, workHistoryBtn;
    Needed<GameObject> jobListScreen;
    Needed<Text> avatarStatusTxt;
    Needed<Image> jobStatusIndicatorImg;
    Needed<Text> availableJobCountTxt;
    Needed<CardList> jobs;
    Needed<Pager> jobPages;
    Needed<GameObject> jobListScreenLoader, jobListScreenReloadView, counts;
    Needed<Button> jobListScreenReloadBtn;
    Needed<Text> totalEarningsTxt, totalJobsCompletedTxt, totalJobsHiredTxt;
    Needed<Button> infoBtn;
    Needed<Panel> rulesScreen;

    // Details of the chosen job
    Needed<Text> jobTitleTxt, jobMessageTxt, jobRewardTxt;
    Needed<GameObject> jobReward;
    Needed<Button> playBtn;

    // Popups for a job from a link
    Needed<Panel> jobAvailablePanel, jobNotAvailablePanel;
    Needed<Text> jobAvailableDescription, jobNotAvailableTxt;
    Needed<Button> closeBtnJobPanelBtn, startJobBtn, findJobBtn;
    MiningJobsData offeredJob;
    RoutineId opening;
};

}  // namespace harvale
