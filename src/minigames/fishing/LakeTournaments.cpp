#include "analytics/MobileAnalyticsService.h"
#include "core/Cover.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "core/PriceText.h"
#include "core/WebView.h"
#include "core/constants/FeatureIdConst.h"
#include "core/ports/LaunchFacts.h"
#include "engine/base/ScopedFlag.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "minigames/fishing/FishingSceneConst.h"
#include "minigames/fishing/FishingTournamentDetailsPrefab.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/TournamentRules.h"
#include "minigames/hub/ShowPopup.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

constexpr const char* SF_JOIN_MSG_TXT =
    "Enter the Speed fishing tournament with {} {} and stand a chance to win rewards from the pool!";
constexpr const char* SF_JOIN_NOTE_TXT = "Note: Tournament Ends on: {}";
constexpr const char* SF_PAY_TITLE_TXT = "Give {} {} to join tournament?";
constexpr const char* SF_PAY_MSG_TXT = "Join the speed fishing tournament ending on {}";

void Say(const std::string& text, PopupMessageType type = PopupMessageType::FAILURE) {
    PopupPanel::instance()->SetMessage(text, type);
}

std::string DayOf(const std::string& time) {
    return DateTime::Parse(time).Text("dd MMM yyyy");
}

}  // namespace

void LakeUi::WireTournaments() {
    OnTap(speedFishingStartBtn, &LakeUi::OpenSpeedFishingSelectionPanel);
    OnTap(sf_BackBtn, &LakeUi::CloseSpeedFishingSelectionPanel);
    OnTap(sf_freeTrialStartBtn, &LakeUi::StartSpeedFishingFreeTrial);
    OnTap(sf_tournamentStartBtn, &LakeUi::CheckSpeedFishingTournament);
    OnTap(sf_LearnBtn, &LakeUi::OpenSpeedFishingHowToPlay);
    OnTap(sf_GameLearnBtn, &LakeUi::OpenSpeedFishingHowToPlay);
    OnTap(sf_knowMoreBtn, &LakeUi::OpenSpeedFishingTournamentBlog);
    OnTap(sf_joinKnowMoreBtn, &LakeUi::OpenSpeedFishingTournamentBlog);
    OnTap(sf_JoinBackBtn, &LakeUi::CloseSpeedFishingJoinPanel);
    OnTap(sf_joinBtn, &LakeUi::OpenSpeedFishingPayConfirmation);
    OnTap(sf_PayGoBackBtn, &LakeUi::CloseSpeedFishingPayConfirmation);
    OnTap(sf_InsufficientBalGoBackBtn, &LakeUi::CloseSpeedFishingInsufficientBalPanel);
    OnTap(sf_InsufficientBalBuyBtn, &LakeUi::OpenHvxBuy);
    OnTap(sf_GameBackBtn, &LakeUi::CloseSpeedFishingGamePanel);
    OnTap(sf_GameStartBtn, &LakeUi::StartSpeedFishingTournament);
    sf_PayBtn->onClick.Add([this] { Run(PayToJoinSpeedFishingTournament()); });
    joinTournamentBtn->onClick.Add([this] {
        Restart();
        CheckSpeedFishingTournament();
    });
    WirePrivateTournaments();
}

// --- Speed fishing ---------------------------------------------------------------------------------------------------

void LakeUi::OpenSpeedFishingSelectionPanel() {
    fishingModesPanel->SetActive(false);
    sf_selectionPanel->SetActive(true);
}

void LakeUi::CloseSpeedFishingSelectionPanel() {
    sf_selectionPanel->SetActive(false);
    fishingModesPanel->SetActive(true);
}

void LakeUi::CheckSpeedFishingTournament() {
    if (speedFishingTournamentData && speedFishingTournamentData->joined) return OpenSpeedFishingGamePanel();
    Run(FetchSpeedFishingTournament());
}

Task<> LakeUi::FetchSpeedFishingTournament() {
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->GetSpeedFishingTournament(false);
    if (!HasObject()) co_return;
    if (reply.success && reply.result) speedFishingTournamentData = *reply.result;
    if (!reply.success) Say("Speed Fishing::\n " + reply.statusMessage);
    if (!speedFishingTournamentData) co_return;
    if (speedFishingTournamentData->joined)
        OpenSpeedFishingGamePanel();
    else if (speedFishingTournamentData->tournament.id != 0)
        OpenSpeedFishingJoinPanel();
    else
        Say("NO ACTIVE TOURNAMENTS.", PopupMessageType::WARNING);
}

void LakeUi::OpenSpeedFishingJoinPanel() {
    const Tournament& tournament = speedFishingTournamentData->tournament;
    for (const Ref<GameObject>& panel : {fishingLobbyPanel, sf_selectionPanel}) panel->SetActive(false);
    sf_joinPanel->SetActive(true);
    sf_currentPoolTxt->SetText(PriceText(NetPool(tournament), tournament.currency, "0"));
    sf_joinMsgTxt->SetText(fmt::format(SF_JOIN_MSG_TXT, tournament.entryFee, ToUpper(tournament.currency)));
    sf_joinNoteTxt->SetText(fmt::format(SF_JOIN_NOTE_TXT, DayOf(tournament.endAt)));
}

void LakeUi::CloseSpeedFishingJoinPanel() {
    sf_joinPanel->SetActive(false);
    sf_selectionPanel->SetActive(true);
}

void LakeUi::OpenSpeedFishingPayConfirmation() {
    const Tournament& tournament = speedFishingTournamentData->tournament;
    if (!IsEntryOpen(tournament, HV_Timer::instance()->GetCurrentTime())) {
        return Say("TOURNAMENT ENTRY CLOSED", PopupMessageType::WARNING);
    }
    const std::string currency = ToUpper(tournament.currency);
    sf_PayTitleTxt->SetText(fmt::format(SF_PAY_TITLE_TXT, tournament.entryFee, currency));
    sf_PayMsgTxt->SetText(fmt::format(SF_PAY_MSG_TXT, DayOf(tournament.endAt)));
    sf_PayBtnTxt->SetText(fmt::format("Give {} {}", tournament.entryFee, currency));
    ShowPopup(sf_PayConfirmPanel);
}

void LakeUi::CloseSpeedFishingPayConfirmation() {
    ShowPopup(sf_PayConfirmPanel, false);
}

/// The server takes the fee. Without an answer it tells whether it has.
Task<> LakeUi::PayToJoinSpeedFishingTournament() {
    if (isPaying) co_return;
    const ScopedFlag paying(isPaying);
    CloseSpeedFishingPayConfirmation();
    const Tournament tournament = speedFishingTournamentData->tournament;
    if (AllAssetsData::instance()->GetAvailableBal(tournament.currency) < tournament.entryFee) {
        co_return OpenSpeedFishingInsufficientBalPanel();
    }
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->GetSpeedFishingTournament(true);
    if (!HasObject()) co_return;
    if (!reply.isAnswered) co_return co_await FetchSpeedFishingTournament();
    if (!reply.success) co_return Say("Speed Fishing::\n " + reply.statusMessage);
    if (reply.result) speedFishingTournamentData = *reply.result;
    if (speedFishingTournamentData->joined) OpenSpeedFishingGamePanel();
}

void LakeUi::OpenSpeedFishingInsufficientBalPanel() {
    ShowPopup(sf_InsufficientBalPanel);
}

void LakeUi::CloseSpeedFishingInsufficientBalPanel() {
    ShowPopup(sf_InsufficientBalPanel, false);
}

void LakeUi::OpenHvxBuy() {
    CloseSpeedFishingInsufficientBalPanel();
    WebView::instance()->OpenBuy(speedFishingTournamentData->tournament.currency);
}

void LakeUi::OpenSpeedFishingGamePanel() {
    for (const Ref<GameObject>& panel : {fishingLobbyPanel, fishingModesPanel, sf_selectionPanel, sf_joinPanel}) {
        panel->SetActive(false);
    }
    sf_GamePanel->SetActive(true);
}

void LakeUi::CloseSpeedFishingGamePanel() {
    sf_GamePanel->SetActive(false);
    sf_selectionPanel->SetActive(true);
}

// --- Private tournaments: how the player gets there ------------------------------------------------------------------

void LakeUi::WirePrivateTournaments() {
    OnTap(privateTourBtn, &LakeUi::OnClickPrivateTour);
    OnTap(privateTourKnowMoreBtn, &LakeUi::OnClickPrivateTourKnowMore);
    OnTap(privateTourCodeJoinBtn, &LakeUi::OnClickJoinTournament);
    OnTap(privateTourCodeEnterBtn, &LakeUi::OnClickEnterTournament);
    OnTap(privateTourCodePanelBackBtn, &LakeUi::CloseTourCodePanel);
    OnTap(privateTourCodePanelCloseBtn, &LakeUi::CloseTourCodePanel);
    OnTap(privateTourDetailsCloseBtn, &LakeUi::CloseTournamentDetailsPanel);
    OnTap(privateTourDetailsBackBtn, &LakeUi::OnClickTourDetailPanelBackBtn);
    OnTap(privateTourLboardHistoryBtn, &LakeUi::OnClickPrivateTourHistory);
    privateLboardPoolPrizeBtn->onClick.Add([this] { privateTourPoolPrizePanel->SetActive(true); });
}

/// A link that leads to a tournament goes on here. Then whatever covered the way to the lake can go.
Task<> LakeUi::CheckTournament() {
    const Ref<MobileAnalyticsService> links = MobileAnalyticsService::instance();
    if (links && links->isTournament() && !Trim(links->tournamentId()).empty()) {
        currentTournamentCode = links->tournamentId();
        co_await CheckTournamentCode(links->dynamicLinkDataTournament(), "JoinDynamicLink");
        if (!HasObject()) co_return;  // the page covers another way now
    }
    if (LoadGameData::exists()) LoadGameData::instance()->DisableLoadingPage();
}

void LakeUi::OnClickPrivateTour() {
    if (LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(FeatureIdConst::FEATURE_FISHING_TOURNAMENT))
        Run(GetActiveTournamentList("Check"));
    else
        ShowPopup(platformMaintenancePanel);
}

void LakeUi::OnClickPrivateTourKnowMore() {
    WebView::instance()->OpenWebView("Private/Custom Tournament", launchFacts->Page("pvtTournament"));
}

void LakeUi::OnClickJoinTournament() {
    EnterCode(*privateTourCodeInputField);
}
void LakeUi::OnClickEnterTournament() {
    EnterCode(*privateTourDetailsCodeInputField);
}

void LakeUi::EnterCode(InputField& field) {
    const std::string code(Trim(field.text()));
    if (code.empty()) return Say("Kindly enter code to proceed !!!");
    Run(CheckTournamentCode(code, "JoinCode"));
    field.SetText("");
}

/// Some take a fee. Without an answer the list tells whether he is in.
Task<> LakeUi::CheckTournamentCode(std::string fishingTournamentKey, std::string purposeType) {
    const Cover cover(loader);
    const Response reply = co_await HV_Requests::instance()->CheckFishingTourCode(fishingTournamentKey);
    if (!HasObject()) co_return;
    if (!reply.success && reply.isAnswered) co_return Say("Fishing Tournament:: \n " + reply.statusMessage);
    if (purposeType == "JoinCode") currentTournamentCode = fishingTournamentKey;
    CloseTourCodePanel();
    OpenTournamentDetailsPanel();
    co_await GetActiveTournamentList("Tournament List");
}

Task<> LakeUi::GetActiveTournamentList(std::string purposeType) {
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->GetFishingTourList();
    if (!HasObject()) co_return;
    if (!reply.success) co_return Say("Fishing Tournament:: \n " + reply.statusMessage);
    const FishingTournamentList all = reply.result.value_or(FishingTournamentList());
    StartListeningPortfolio();
    if (purposeType == "Check" && all.tournamentList.empty()) {
        Say("Fishing Tournament:: \n no active tournament");
        ShowPopup(privateTourDetailsHolderPanel, false);
        co_return ShowPopup(privateTourCodePanel);
    }
    CloseTourCodePanel();
    AddTournamentList(all);
    OpenTournamentDetailsPanel();
}

void LakeUi::CloseTourCodePanel() {
    ShowPopup(privateTourCodePanel, false);
}

void LakeUi::OpenTournamentDetailsPanel() {
    privateTourDetailPanel->SetActive(true);
    ShowPopup(privateTourDetailsHolderPanel);
}

void LakeUi::CloseTournamentDetailsPanel() {
    StopListeningPortfolio();
    for (const Ref<GameObject>& part :
         {privateTourHistoryPanel, privateTourLeaderboardPanel, privateTourPoolPrizePanel}) {
        part->SetActive(false);
    }
    ShowPopup(privateTourDetailsHolderPanel, false);
    privateTourDetailPanel->SetActive(true);
}

void LakeUi::OnClickTourDetailPanelBackBtn() {
    if (privateTourHistoryPanel->IsActiveSelf() || privateTourPoolPrizePanel->IsActiveSelf()) {
        privateTourHistoryPanel->SetActive(false);
        privateTourPoolPrizePanel->SetActive(false);
        privateTourDetailPanel->SetActive(false);
        privateTourLeaderboardPanel->SetActive(true);
    } else if (privateTourLeaderboardPanel->IsActiveSelf()) {
        privateTourLeaderboardPanel->SetActive(false);
        privateTourDetailPanel->SetActive(true);
    } else {
        CloseTournamentDetailsPanel();
    }
}

// --- Private tournaments: one of them --------------------------------------------------------------------------------

/// The first one whose code the player has brought is chosen.
void LakeUi::AddTournamentList(const FishingTournamentList& list) {
    ClearCurrentTournamentDisplayData();
    HV_Core::DestroyAllChildren(*activeTourDetailsHolder);
    for (const TournamentList& tournament : list.tournamentList) {
        const Ref<GameObject> card = GameObject::Clone(*activeTourDetailsPrefab, activeTourDetailsHolder);
        card->SetActive(true);
        const Ref<FishingTournamentDetailsPrefab> details = card->GetComponent<FishingTournamentDetailsPrefab>();
        details->AddDetailsToPrefab(tournament);
        if (currentTournamentCode.empty() || !EqualsIgnoreCase(tournament.key, currentTournamentCode)) continue;
        details->Highlight();
        UpdateCurrentTournamentData(tournament);
        currentTournamentCode.clear();
    }
}

void LakeUi::ClearCurrentTournamentDisplayData() {
    for (const Ref<Text>& label : {currentTourName, currentTourPrize, currentTourTimeLeft}) label->SetText("");
    currentTourFacts->SetActive(false);
    chooseTourHint->SetActive(true);
    for (const Ref<Button>& button : {privateTourPlayBtn, privateTourLeaderboardBtn}) {
        button->onClick.RemoveAll();
        button->SetInteractable(false);
    }
}

void LakeUi::UpdateCurrentTournamentData(const TournamentList& tournament) {
    FishingPointManager::instance()->tournamentId = tournament.id;
    currentTourFacts->SetActive(true);
    chooseTourHint->SetActive(false);
    currentTourName->SetText(tournament.name);
    currentTourPrize->SetText(NumberText(tournament.pool) + " " + tournament.currency);
    const TournamentPhase phase = PhaseOf(tournament, HV_Timer::instance()->GetCurrentTime());
    isPrivateTournamentEnded = phase == TournamentPhase::ENDED;
    isPvtTourStarts = phase != TournamentPhase::UPCOMING;
    ShowTournamentTime(tournament);
    SetUpTourBtn(tournament);
    SetUpDataPrivateLeaderboard();
    PrivateLBoardSetPoolPrize(CalculatePrize(tournament.winnings, tournament.pool), tournament.currency);
    for (const Ref<Text>& header : privateHistoryTourNameText) header->SetText("Winner Of " + tournament.name);
}

void LakeUi::ShowTournamentTime(const TournamentList& tournament) {
    const auto timeUntil = [](const std::string& moment) {
        return TimeLeftText(HV_Timer::instance()->GetActivityTimeLeftInMin(DateTime::Parse(moment)));
    };
    currentTourTimeLeftHolderText->SetText(isPvtTourStarts ? "Ends in:" : "Starts in:");
    if (isPrivateTournamentEnded) {
        currentTourTimeLeft->SetText("0 (Tournament Ended)");
        currentTourTimeLeft->SetColor({1, 0, 0, 1});
    } else if (!isPvtTourStarts) {
        currentTourTimeLeft->SetText(timeUntil(tournament.startAt));
        currentTourTimeLeft->SetColor(Color::FromHex(0x23A31F));
    } else {
        currentTourTimeLeft->SetText(tournament.endAt.empty() ? "-----" : timeUntil(tournament.endAt));
        currentTourTimeLeft->SetColor({0, 0, 0, 1});
    }
}

/// A running tournament can be played; the board of one that has begun can be seen.
void LakeUi::SetUpTourBtn(const TournamentList& tournament) {
    const bool canPlay = isPvtTourStarts && !isPrivateTournamentEnded;
    const std::string id = std::to_string(tournament.id);
    for (const Ref<Button>& button : {privateTourPlayBtn, privateTourLboardPlayBtn}) {
        button->onClick.RemoveAll();
        button->onClick.Add([this, id, mode = tournament.mode] { Run(PlayCheckTournament(id, mode)); });
        button->SetInteractable(canPlay);
    }
    privateTourLeaderboardBtn->onClick.RemoveAll();
    privateTourLeaderboardBtn->onClick.Add(
        [this, id, currency = tournament.currency] { Run(GetLboardPrivateTournament(id, currency)); });
    privateTourLeaderboardBtn->SetInteractable(isPvtTourStarts);
}

void LakeUi::SetUpDataPrivateLeaderboard() {
    privateLboardTourNameText->SetText(currentTourName->text());
    privateLboardPoolPrizeText->SetText(currentTourPrize->text());
    privateLboardTimeText->SetText(currentTourTimeLeft->text());
    privateLboardTimeText->SetColor(isPrivateTournamentEnded ? Color{1, 0, 0, 1} : Color{0, 0, 0, 1});
}

void LakeUi::PrivateLBoardSetPoolPrize(const std::vector<float>& prizes, const std::string& currency) {
    if (prizes.empty()) return;
    for (size_t i = 0; i < privateprizePoolObjList.size(); ++i) {
        privateprizePoolObjList[i]->SetActive(i < prizes.size());
        if (i < prizes.size()) privateprizePoolListText[i]->SetText(NumberText(prizes[i]) + " " + currency);
    }
}

Task<> LakeUi::PlayCheckTournament(std::string fishingTournamentId, std::string mode) {
    const Cover cover(loader);
    const Response reply = co_await HV_Requests::instance()->GetFishingTourValidity(fishingTournamentId);
    if (!HasObject()) co_return;
    if (!reply.success) co_return Say("Fishing Tournament:: \n " + reply.statusMessage);
    CloseTourCodePanel();
    CloseTournamentDetailsPanel();
    StartPrivateFishingTournament(mode);
}

Task<> LakeUi::GetLboardPrivateTournament(std::string fishingTournamentId, std::string currencyType) {
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->GetFishingTourLboardDetails(fishingTournamentId);
    if (!HasObject()) co_return;
    if (!reply.success) co_return Say("Fishing Tournament:: \n " + reply.statusMessage);
    const FishingTournamentLeaderboardData board = reply.result.value_or(FishingTournamentLeaderboardData());
    privateTourDetailPanel->SetActive(false);
    privateTourLeaderboardPanel->SetActive(true);
    ClearListData(*privateTourLeaderboardParentPanel);
    privateTourNoDataLBoardMidPanel->SetActive(board.leaderboard.empty());
    const Shared<Farm> farm = LoadGameData::instance()->GetFarm();
    for (const Leaderboard& row : board.leaderboard) {
        SetLeaderBoardData(true, std::to_string(row.rank), row.farm_name, std::to_string(row.score),
                           farm && farm->name == row.farm_name);
    }
    privateTourLboardHistoryBtn->object().SetActive(isPrivateTournamentEnded);
    ShowPrivateWinners(board.winners, board.currency.empty() ? currencyType : board.currency);
}

void LakeUi::ShowPrivateWinners(const std::vector<Winner>& winners, const std::string& currency) {
    privateTourNoHistoryPanel->SetActive(isPrivateTournamentEnded && winners.empty());
    for (size_t i = 0; i < privateHistoryPrizePoolObjList.size(); ++i) {
        privateHistoryPrizePoolObjList[i]->SetActive(i < winners.size());
        if (i >= winners.size()) continue;
        privateHistoryPlayerNameListText[i]->SetText(winners[i].farm_name);
        privateHistoryPrizePoolListText[i]->SetText(std::to_string(winners[i].reward) + " " + currency);
    }
}

void LakeUi::OnClickPrivateTourHistory() {
    privateTourLeaderboardPanel->SetActive(false);
    privateTourHistoryPanel->SetActive(true);
}

void LakeUi::StartSpeedFishingTournament() {
    StartSpeedTournament(speedFishingTournamentData->tournament.id);
}

}  // namespace harvale
