#pragma once
/// A round of fishing that unlocks a stage of a mining. The player has up to three tries; then the server gets the
/// result, and the farm's job board opens again. `HandOffs` carries the stage here and the result back.

#include <string>

#include "core/Panel.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "mining/HandOffs.h"

namespace harvale {

class MiningJobFishingTask : public SingletonMono<MiningJobFishingTask> {
    HARVALE_COMPONENT(MiningJobFishingTask)
public:
    /// True when the player has come to the lake for such a round.
    static inline ProcessValue<bool> isTask{false};
    static void AddTask(bool isSelfTask, int jobId, double time, double reward) {
        HandOffs::AddTask(isSelfTask, jobId, time, reward);
    }

    int GetTryAttemptCount() const { return try_attempt; }
    void IncrementTryCount() { ++try_attempt; }
    /// Call it at the end of a round: offers another try, or reports the result to the server.
    void TaskResultProcess(bool isSuccess);
    /// Asks whether to quit the paused round.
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
    bool hasLostAnswer = false;  ///< a report to the server got no reply
};

}  // namespace harvale
