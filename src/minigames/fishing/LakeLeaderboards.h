#pragma once
/// The lake's leaderboards with prizes and past winners, and the player's own high score and earnings, which the
/// lake's lobby shows.

#include <string>

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "server/records/Fishing.h"
#include "server/records/Settings.h"

namespace harvale {

/// Opens the web page about speed fishing.
void OpenSpeedFishingArticle();

class LakeLeaderboards : public SingletonMono<LakeLeaderboards, Panel> {
    HARVALE_COMPONENT(LakeLeaderboards)
public:
    Task<> GetLeaderBoardData();
    /// Reloads the boards without a loading sign, and without a message after a failure.
    Task<> RefreshRecords();

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnSecond() override { UpdateTournamentLeftTime(); }
    void OnHidden() override { ShowPrizes(false); }

private:
    void BindRecords();
    void SetBoards(const FishingLeaderboardData& boards);
    void ShowBoard(bool isBait);
    void ScrollToOwnRow(const std::vector<Leaderboard>& rows, int memberId);
    FishingConfig Config(bool isBait) const;
    FishingConfig Config() const { return Config(isBaitFishingSelected); }
    void UpdateTournamentLeftTime();
    void SetPoolPrizeData();
    void ShowPrizes(bool isShown);
    void GoBack();
    void Play();
    void OpenArticle() const;

    void OpenHistory();
    Task<> GetHistoryData();
    void ShowHistory(const std::vector<GameHistory>& winners);
    void AddDateHistoryPanel(DateTime day);

    void SetHighScoreData(int highScore);
    void SetTotalEarningData(float totalEarning);

    bool isBaitFishingSelected = true;
    FishingLeaderboardType baitFishingLeaderBoardData, speedFishingLeaderBoardData;
    float totalRewardsEarned = 0;
    bool hasBoards = false;
    Latest loads{*this}, historyLoads{*this};

    Needed<GameObject> lakeLoader, leaderBoardMidPanel, prizePoolMidPanel, NoDataLBoardMidPanel;
    Needed<CardList> ranks, prizes;
    Needed<RetryStrip> boardsMissing, historyMissing;
    Needed<Button> lBoardPanelBackBtn, lBoardPanelPlayBtn, lBoardPanelKnowMoreBtn, lBoardPanelPrizePoolBtn;
    Needed<Toggle> lBoardBaitFishingBtn, lBoardSpeedFishingBtn;
    Needed<Text> lBoardPanelTimeLeftTxt, lBoardPoolPrizeTxt, menuTimeLeftTxt;

    Needed<Button> menuHistoryBtn, gameHistoryBackBtn;
    Needed<Panel> gameHistoryPanel;
    Needed<GameObject> noDataMidPanel, dataMidPanel;
    Needed<Text> gameHistoryDateTxt;
    Needed<CardList> winners;

    std::string rewardImageUrl;  ///< picture on the cards for high score and earnings
    Needed<Panel> highScorePanel, totalEarningPanel;
    Needed<Button> highScoreBtn, totalEarningBtn;
    Needed<Button> highScoreCloseBtn, highScoreShareBtn, totalEarningCloseBtn, totalEarningShareBtn;
    Needed<Image> highScoreRewardImage, totalEarningRewardImage;
    Needed<Text> highScoreText, totalEarningText;
};

}  // namespace harvale
