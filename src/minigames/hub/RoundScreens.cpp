#include "minigames/hub/RoundScreens.h"

#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "minigames/hub/WayToFarm.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RoundScreens, Component, screens, mainUi, loadingUIPanel, countDownPanel, loader, reporting,
                         learnCloseBtns, countDownTxt, questWinningPopup, retryScorePanel, retryScorePanelExitBtn,
                         retryScorePanelPostBtn, rowId, timeRemaining)

namespace {

constexpr float countDownFrom = 4;  // 3, 2 and 1 show for a second each
constexpr double secondsOfStart = 1;

}  // namespace

void RoundScreens::OnStart() {
    for (const Ref<Button>& button : learnCloseBtns) button->onClick.Add([this] { ShowMainUi(); });
    retryScorePanelExitBtn->onClick.Add([this] { retryScorePanel->Close(); });
    ShowMainUi();
    if (LoadGameData::exists()) LoadGameData::instance()->DisableLoadingPage();
}

void RoundScreens::ShowOnly(const Ref<GameObject>& screen) {
    for (const Ref<GameObject>& other : screens) other->SetActive(other == screen);
}

void RoundScreens::ShowMainUi() {
    StopRoutine(countingDown);
    ShowOnly(mainUi);
}

void RoundScreens::BackToFarm() {
    ShowOnly({});
    GoBackToFarm();
}

// --- Before a round --------------------------------------------------------------------------------------------------

Task<> RoundScreens::StartRound(std::string gameType) {
    const ScopedFlag registering(isRegistering);
    rowId = 0;
    isCountDownDue = true;
    ShowLoading();
    const auto reply = co_await HV_Requests::instance()->PostMinigameInitScore(gameType);
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(reply);
        co_return ShowMainUi();
    }
    rowId = reply.result.value_or(0);
    startCountDown();
}

/// Shows the loading screen. Hides the start screen only after 0.2 s, so that it doesn't flicker at a quick refusal.
void RoundScreens::ShowLoading() {
    if (!mainUi->IsActiveSelf()) return ShowOnly(loadingUIPanel);
    constexpr double quickAnswer = 0.2;
    loadingUIPanel->SetActive(true);
    CallLater(quickAnswer, [this] {
        if (loadingUIPanel->IsActiveSelf()) ShowOnly(loadingUIPanel);
    });
}

void RoundScreens::startCountDown() {
    if (!std::exchange(isCountDownDue, false)) return;
    ShowOnly(countDownPanel);
    RestartRoutine(countingDown, CountDown());
}

Routine RoundScreens::CountDown() {
    timeRemaining = countDownFrom;
    while ((timeRemaining -= Clock::Get().FrameSeconds()) >= 1) {
        countDownTxt->SetText(std::to_string(int(timeRemaining)));
        co_await NextFrame();
    }
    countDownTxt->SetText("START!");
    co_await Seconds(secondsOfStart);
    if (isRegistering) {
        countDownTxt->SetText("");
        const Cover cover(loader);
        co_await Until([this] { return !isRegistering; });
    }
    BeginRound();
}

// --- During and after a round ----------------------------------------------------------------------------------------

Ref<Text> RoundScreens::ShowChange(const Ref<Text>& original, int change, Color gained, Color lost) {
    const Ref<GameObject> copy = GameObject::Clone(original->object(), Ref<GameObject>(original->object().parent()));
    const Ref<Text> label = copy->GetComponent<Text>();
    label->SetText((change > 0 ? "+" : "") + std::to_string(change));
    label->SetColor(change > 0 ? gained : lost);
    copy->SetActive(true);
    return label;
}

Task<> RoundScreens::ReportScore(std::function<Task<ResponseOf<MiniGameScoreResult>>()> send, std::string game,
                                 Ref<GameObject> result, Ref<Text> message) {
    const Cover cover(reporting);
    const auto reply = co_await send();
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(game + " Tournament Score ", reply);
        if (reply.isRefused) co_return;
        retryScorePanelPostBtn->onClick.RemoveAll();
        retryScorePanelPostBtn->onClick.Add([=, this] {
            retryScorePanel->Close();
            PopupPanel::HideToast();  // message about the failed attempt
            return ReportScore(send, game, result, message);
        });
        retryScorePanel->Open();
    } else if (reply.result && reply.result->isQuest && reply.result->quest.win) {
        result->SetActive(false);
        questWinningPopup->Open(reply.result->quest.reward, message->text(), [this] { ShowMainUi(); });
    }
}

}  // namespace harvale
