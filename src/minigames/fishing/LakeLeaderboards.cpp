#include "core/Cover.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/PopupPanel.h"
#include "core/PriceText.h"
#include "core/WebView.h"
#include "core/ports/LaunchFacts.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "hud/sharing/SharePicture.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/TournamentRules.h"
#include "minigames/hub/LeaderBoardItem.h"
#include "minigames/hub/ShowPopup.h"
#include "server/HV_Requests.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

constexpr int BOARD_LENGTH = 10;

/// The words of a pill that is also a button.
void SetValue(const Ref<Button>& pill, const std::string& value) {
    pill->object().FindBelow("Label")->GetComponent<Text>()->SetText(value);
}

/// The funds live on the farm; here the lake shows what they were worth last.
ProcessValue<double> lastPortfolio{0};

}  // namespace

void LakeUi::RememberPortfolio() {
    MyFundsData::UpdatePortfolioValue->Add([](double worth) { lastPortfolio = worth; });
}

void LakeUi::WireLeaderboards() {
    OnTap(menuLeaderBoardBtn, &LakeUi::OnClickLeaderboard);
    OnTap(lBoardPanelCloseBtn, &LakeUi::OnClickLBCloseBtn);
    OnTap(lBoardPanelBackBtn, &LakeUi::OnClickLBBackBtn);
    OnTap(lBoardPanelPrizePoolBtn, &LakeUi::OnClickPrizePool);
    OnTap(lBoardPanelPlayBtn, &LakeUi::PlayFromLeaderboard);
    OnTap(lBoardPanelKnowMoreBtn, &LakeUi::OpenBlogOfBoard);
    OnTap(menuHistoryBtn, &LakeUi::OnClickHistory);
    for (const Ref<Button>& button : {gameHistoryCloseBtn, gameHistoryBackBtn}) {
        OnTap(button, &LakeUi::OnClickGameHistoryCloseBtn);
    }
    boardsMissing->onRetry.Add([this] { Run(GetLeaderBoardData()); });
    historyMissing->onRetry.Add([this] { Run(GetHistoryData()); });
    lBoardBaitFishingBtn->onChanged.Add([this](bool isOn) { isOn ? OpenBaitFishingLeaderboard() : void(); });
    lBoardSpeedFishingBtn->onChanged.Add([this](bool isOn) { isOn ? OpenSpeedFishingLeaderboard() : void(); });
    highScoreBtn->onClick.Add([this] { ShowPopup(highScorePanel); });
    highScoreCloseBtn->onClick.Add([this] { ShowPopup(highScorePanel, false); });
    highScoreShareBtn->onClick.Add([this] { shareScore("HighScore", highScoreRewardImage); });
    totalEarningBtn->onClick.Add([this] { ShowPopup(totalEarningPanel); });
    totalEarningCloseBtn->onClick.Add([this] { ShowPopup(totalEarningPanel, false); });
    totalEarningShareBtn->onClick.Add([this] { shareScore("TotalEarning", totalEarningRewardImage); });
}

// --- What the player's things are worth ------------------------------------------------------------------------------

void LakeUi::StartListeningPortfolio() {
    UpdatePortfolioValue(MyFundsData::exists() ? MyFundsData::instance()->GetPortfolio() : *lastPortfolio);
    if (std::exchange(isFollowingPortfolio, true)) return;
    portfolioListener =
        Listen(*MyFundsData::UpdatePortfolioValue, [this](double worth) { UpdatePortfolioValue(worth); });
}

void LakeUi::StopListeningPortfolio() {
    if (std::exchange(isFollowingPortfolio, false)) MyFundsData::UpdatePortfolioValue->Remove(portfolioListener);
}

void LakeUi::UpdatePortfolioValue(double portfolio) {
    for (const Ref<Text>& label :
         {lBPortfolioTxt, gameHistoryPortfolioTxt, privateTourCodePortfolioTxt, privateTourDetailsPortfolioTxt}) {
        label->SetText(NumberText(portfolio) + " USDT");
    }
}

// --- The two boards --------------------------------------------------------------------------------------------------

void LakeUi::OnClickLeaderboard() {
    StartListeningPortfolio();
    ShowPopup(leaderBoardPanel);
    boardsMissing->Reset();
    Run(GetLeaderBoardData());
}

/// The lobby tells what the player has reached.
void LakeUi::RefreshRecords() {
    if (!areBoardsFresh) Run(GetLeaderBoardData());
}

Task<> LakeUi::GetLeaderBoardData() {
    const Cover cover(loader);
    boardsMissing->Hide();
    hasBoards = false;
    baitFishingLeaderBoardData = speedFishingLeaderBoardData = {};
    const auto reply = co_await HV_Requests::instance()->GetFishingLeaderBoardData(BOARD_LENGTH);
    if (!HasObject()) co_return;
    if (!reply.success) {
        boardsMissing->Show();
        co_return PopupPanel::instance()->SetMessage("Leaderboard::\n " + reply.statusMessage,
                                                     PopupMessageType::FAILURE);
    }
    if (reply.result) {
        baitFishingLeaderBoardData = reply.result->bait;
        speedFishingLeaderBoardData = reply.result->speed;
        totalRewardsEarned = reply.result->totalWinnings;
    }
    hasBoards = areBoardsFresh = true;
    OpenBaitFishingLeaderboard();
}

void LakeUi::OpenBaitFishingLeaderboard() {
    ShowBoard(true);
}
void LakeUi::OpenSpeedFishingLeaderboard() {
    ShowBoard(false);
}

void LakeUi::ShowBoard(bool isBait) {
    isBaitFishingSelected = isBait;
    lBoardBaitFishingBtn->SetWithoutEvent(isBait);
    lBoardSpeedFishingBtn->SetWithoutEvent(!isBait);
    const Shared<LaunchData> launch = AllAssetsData::instance()->launchData;
    if (launch && launch->settings.fishingConfig) {
        const FishingConfigs& configs = *launch->settings.fishingConfig;
        currentFishingConfig = isBait ? configs.baitFishing : configs.speedFishing;
    }
    const FishingLeaderboardType& board = isBait ? baitFishingLeaderBoardData : speedFishingLeaderBoardData;
    UpdateTournamentLeftTime();
    SetPoolPrizeData();
    ClearListData(*leaderBoardItemParent);
    NoDataLBoardMidPanel->SetActive(hasBoards && board.leaderboard.empty());
    if (!hasBoards) return;
    SetHighScoreData(board.topScore.score);
    SetTotalEarningData(totalRewardsEarned);
    for (const Leaderboard& row : board.leaderboard) {
        SetLeaderBoardData(false, std::to_string(row.rank), row.farm_name, std::to_string(row.score),
                           row.member_id == board.topScore.member_id);
    }
}

void LakeUi::UpdateTournamentLeftTime() {
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    const std::string type = currentFishingConfig ? currentFishingConfig->type : "";
    const double minutes = std::trunc((PeriodEnd(type, now) - now).Minutes());
    const std::string left = TimeLeftText(minutes);
    lBoardPanelTimeLeftTxt->SetText("Time Left: " + left);
    menuTimeLeftTxt->SetText(minutes < 1 ? left : HV_Timer::GetShortTimeInMinTextFromMin(minutes));
}

/// Of speed fishing the running tournament knows better than the settings. Ranks without a label are left out.
void LakeUi::SetPoolPrizeData() {
    if (!currentFishingConfig) return;
    const FishingConfig& config = *currentFishingConfig;
    const Tournament& tournament = speedFishingLeaderBoardData.tournament;
    const float pool = !isBaitFishingSelected && tournament.id != 0 ? NetPool(tournament) : config.pool;
    const std::vector<float> prizes = CalculatePrize(config.rewardPools, pool);
    for (size_t i = 0; i < prizePoolListText.size(); ++i) {
        const bool hasPrize = i < prizes.size() && int(i) < config.totalRewards;
        prizePoolListText[i]->object().parent()->SetActive(hasPrize);
        if (hasPrize) prizePoolListText[i]->SetText(PriceText(prizes[i], config.currency, "0"));
    }
    lBoardPoolPrizeTxt->SetText(FormatNumber(pool, "0") + " " + config.currency);
}

void LakeUi::SetLeaderBoardData(bool isPrivateTournament, const std::string& Rank, const std::string& FarmName,
                                const std::string& Score, bool isCurrentPlayer) {
    const Ref<GameObject> list = isPrivateTournament ? privateTourLeaderboardParentPanel : leaderBoardItemParent;
    const Ref<GameObject> row = GameObject::Clone(*leaderBoardItemPrefab, list);
    row->SetActive(true);
    row->GetComponent<LeaderBoardItem>()->AssignLeaderBoardItemData(Rank, FarmName, Score, isCurrentPlayer);
}

void LakeUi::ClearListData(GameObject& holder) {
    HV_Core::DestroyAllChildren(holder);
}

void LakeUi::OnClickPrizePool() {
    leaderBoardMidPanel->SetActive(false);
    prizePoolMidPanel->SetActive(true);
}

void LakeUi::OnClickLBBackBtn() {
    if (!prizePoolMidPanel->IsActiveSelf()) return OnClickLBCloseBtn();
    prizePoolMidPanel->SetActive(false);
    leaderBoardMidPanel->SetActive(true);
}

void LakeUi::OnClickLBCloseBtn() {
    StopListeningPortfolio();
    ShowPopup(leaderBoardPanel, false);
    prizePoolMidPanel->SetActive(false);
    leaderBoardMidPanel->SetActive(true);
}

void LakeUi::PlayFromLeaderboard() {
    OnClickLBCloseBtn();
    if (!isBaitFishingSelected) return CheckSpeedFishingTournament();
    OpenFishingModesPanel();
    OpenBaitSignPanel();
}

void LakeUi::OpenBlogOfBoard() {
    isBaitFishingSelected ? OpenFishingTournamentBlog() : OpenSpeedFishingTournamentBlog();
}

void LakeUi::OpenFishingTournamentBlog() {
    WebView::instance()->OpenWebView("Fishing Tournament", launchFacts->Page("fishTournamentblog"));
}

void LakeUi::OpenSpeedFishingTournamentBlog() {
    WebView::instance()->OpenWebView("Speed Fishing", launchFacts->Page("speedFishingBlog"));
}

// --- Past winners ----------------------------------------------------------------------------------------------------

void LakeUi::OnClickHistory() {
    StartListeningPortfolio();
    ShowPopup(gameHistoryPanel);
    historyMissing->Reset();
    Run(GetHistoryData());
}

void LakeUi::OnClickGameHistoryCloseBtn() {
    // The leaderboards behind it go on showing it.
    if (!leaderBoardPanel->IsActive()) StopListeningPortfolio();
    ShowPopup(gameHistoryPanel, false);
}

/// What stood there may be of the other board.
Task<> LakeUi::GetHistoryData() {
    const Cover cover(loader);
    historyMissing->Hide();
    noDataMidPanel->SetActive(false);
    dataMidPanel->SetActive(false);
    const auto reply = co_await HV_Requests::instance()->GetFishingHistoryData();
    if (!HasObject()) co_return;
    if (!reply.success) {
        historyMissing->Show();
        co_return PopupPanel::instance()->SetMessage("Fishing Tournament History ::\n " + reply.statusMessage,
                                                     PopupMessageType::FAILURE);
    }
    const FishingTournamentHistoryData all = reply.result.value_or(FishingTournamentHistoryData());
    ShowHistory(isBaitFishingSelected ? all.bait : all.speed);
}

void LakeUi::ShowHistory(const std::vector<GameHistory>& winners) {
    noDataMidPanel->SetActive(winners.empty());
    dataMidPanel->SetActive(!winners.empty());
    if (winners.empty()) return;
    for (size_t i = 0; i < gameHistoryPrizeList.size(); ++i) {
        const HistoryRow& row = gameHistoryPrizeList[i];
        const bool hasWinner = i < winners.size();
        const std::string name = hasWinner ? winners[i].farm_name : "--";
        row.farmerNameText->SetText(name.empty() ? "Harvale Farmer" : name);
        row.farmerPrizeText->SetText((hasWinner ? winners[i].reward.Text() : "0") + " HVX");
    }
    AddDateHistoryPanel(winners[0].at);
}

void LakeUi::AddDateHistoryPanel(DateTime day) {
    const std::string type = currentFishingConfig ? currentFishingConfig->type : "";
    if (EqualsIgnoreCase(type, "weekly")) gameHistoryDateTxt->SetText("Winners of last week !!");
    if (EqualsIgnoreCase(type, "daily")) gameHistoryDateTxt->SetText("Winners on " + day.Text("dd MMMM yyyy") + "!");
}

// --- What the player has reached -------------------------------------------------------------------------------------

void LakeUi::SetHighScoreData(int HighScore) {
    ImageLoadHelper::LoadImage(rewardImageUrl, highScoreRewardImage);
    SetValue(highScoreBtn, std::to_string(HighScore));
    highScoreText->SetText(fmt::format("Your high score is {} points", HighScore));
    highScoreBtn->SetInteractable(HighScore >= 1);
}

void LakeUi::SetTotalEarningData(float TotalEarning) {
    ImageLoadHelper::LoadImage(rewardImageUrl, totalEarningRewardImage);
    SetValue(totalEarningBtn, NumberText(TotalEarning));
    totalEarningText->SetText(fmt::format("You won {} HVX in the fishing tournament", NumberText(TotalEarning)));
    totalEarningBtn->SetInteractable(TotalEarning >= 1);
}

void LakeUi::shareScore(const std::string& ObjectName, const Ref<Image>& rewardImage) {
    const auto valueOf = [](const Ref<Button>& pill) {
        return pill->object().FindBelow("Label")->GetComponent<Text>()->text();
    };
    if (ObjectName == "HighScore") {
        SharePicture(rewardImage, fmt::format("Hey! I score {} in Fishing Tournament on #Harvale. Can you beat my "
                                              "score ? ",
                                              valueOf(highScoreBtn)));
    } else if (ObjectName == "TotalEarning") {
        SharePicture(rewardImage, fmt::format("Woo Hoo! I earn {} HVX by playing Fishing Tournament on #Harvale. You "
                                              "too can play and win exciting rewards.",
                                              valueOf(totalEarningBtn)));
    }
}

}  // namespace harvale
