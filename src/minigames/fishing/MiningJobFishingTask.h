#pragma once
/// A round of fishing that unlocks a stage of a mining: the player has three tries, the server hears how it went, and
/// the farm's job board opens again. `HandOffs` carries the stage here and the outcome back.

#include <string>

#include "core/Panel.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "mining/HandOffs.h"

namespace harvale {

class MiningJobFishingTask : public SingletonMono<MiningJobFishingTask> {
    HARVALE_COMPONENT(MiningJobFishingTask)
public:
    /// This visit to the lake is such a round.
    static inline ProcessValue<bool> isTask{false};
    static void AddTask(bool isSelfTask, int jobId, double time, double reward) {
        HandOffs::AddTask(isSelfTask, jobId, time, reward);
    }

    int GetTryAttemptCount() const { return try_attempt; }
    void IncrementTryCount() { ++try_attempt; }
    /// A round has ended.
    void TaskResultProcess(bool isSuccess);
    /// The player wants to leave a round that is paused.
    void ShowQuitConfirmation();

protected:
    void OnClaimed() override;
    void OnStart() override;

private:
    Task<> SendJobResult(int jobId, std::string result, bool isSuccess);
    void ShowLoader(bool isShown);
    void ShowSuccessPopup();
    void ShowTryAgainPopup();
    void ShowFailurePopup();
    void ShowErrorPopup(const std::string& errorMsg);
    void OfferReload(const std::string& reason);
    void TryAgain();
    void TryAgainFromPause();
    void QuitFromPause();
    void SuccessExit();
    void FailureExit();
    void GoToFarm(bool isSuccess);

    Needed<Panel> successPopup, tryAgainPopup, failurePopup, quitPopup;
    Needed<Text> successMsgTxt, tryAgainMsgTxt, failureTitleTxt, failureMsgTxt, reloadMsgTxt;
    Needed<Button> successPopupBtn, tryAgainPopupBtn, tryAgainExitBtn, failurePopupBtn, quitBtn, quitTryAgainBtn,
        stayBtn, reloadBtn, reloadExitBtn;
    Needed<GameObject> loaderHolder, loaderPanel, reloadPanel;
    int maxTries = 3, try_attempt = 0;
    bool taskResult = false;
    bool isSending = false;
    bool hasLostAnswer = false;  ///< of a report
};

}  // namespace harvale
