// Seed drop: from the sign on the farm into a round and back, what counts as a tap and as a hit, and how a round ends.

#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "minigames/RoundTest.h"
#include "minigames/seeding/SG_Seed.h"
#include "minigames/seeding/SeedingGameDrone.h"
#include "minigames/seeding/SeedingGameManager.h"

namespace harvale {
namespace {

const std::string ui = "SG_UiHandler.", quest = "QuestWinningPopup.";
constexpr int roundSeconds = 15;

class SeedsTest : public RoundTest {
protected:
    SeedsTest() : RoundTest(seedDrop) {}
    /// Stops the drone over one of the 16 holes, or beside all of them if there is no such hole.
    void HoldDroneOver(size_t hole) {
        const Vec3 place = hole < 16 ? Holes()->Child(hole)->transform.Position() : Vec3(8, 0, 0);
        SeedingGameDrone::instance()->PauseSeed();
        SeedingGameDrone::instance()->transform().SetPosition({place.x, 4.5F, place.z});
    }
    void TapTheField(int framesHeld = 6, Vec2 way = {0, 0}) {
        Input::Get().MovePointer({640, 400});
        Input::Get().PressButton(0);
        host.Frames(1);
        Input::Get().MovePointer(Vec2(640, 400) + way);
        host.Frames(framesHeld - 1);
        Input::Get().ReleaseButton(0);
        host.Frames(1);
    }
    void DropOver(size_t hole) {
        HoldDroneOver(hole);
        TapTheField();
        host.Advance(1.5s);
    }
    void PlantAll(int seeds) {
        for (int i = 0; i < seeds; ++i) DropOver(size_t(i % 16));
    }
    /// Starts a round in which five seeds have already won extra time.
    void StartLongRound() {
        StartRound();
        for (int i = 0; i < 5; ++i) Game()->ClaimSeed();
        host.Advance(100ms);
    }
    /// Waits for the result of a won round, or for the quest's reward in its place.
    void UntilWon() {
        const auto isShown = [this] { return host.IsVisible(ui + "resultWinUi") || host.IsVisible(quest + "holder"); };
        for (int i = 0; i < 100 && !isShown(); ++i) host.Advance(100ms);
        EXPECT_TRUE(isShown());
        host.Advance(1s);
    }
    void LeaveResult() {
        host.Tap(host.IsVisible(quest + "holder") ? quest + "questWinContinueBtn" : ui + "continueBtn");
        host.Advance(500ms);
    }
    static Ref<GameObject> Holes() { return World::Get().FindObject("Seeding_minigame/LandSeedHolesHolder"); }
    static int Plants() {
        int count = 0;
        for (const GameObject* hole : Holes()->children()) count += hole->Child(0)->IsActive();
        return count;
    }
    static size_t Seeds() { return World::Get().FindAll<SG_Seed>().size(); }
    double Clock() {
        const std::string text = host.Text(ui + "timerTxt");
        return std::stoi(text.substr(0, 2)) * 60 + std::stoi(text.substr(3));
    }
    static Ref<SeedingGameManager> Game() { return SeedingGameManager::instance(); }
};

TEST_F(SeedsTest, TheRoadLeadsFromTheSignIntoAWonRoundAndBack) {
    host.GoToFarm();
    host.Tap("SeedingSignBoardTrigger");
    host.UntilVisible("SeedingMiniGamePanel.playBtn");
    host.Advance(1s);
    host.Tap("SeedingMiniGamePanel.playBtn");
    host.UntilScene("Seeding_minigame");
    host.server.ForgetRequests();
    StartRound();
    EXPECT_EQ(host.Text(ui + "seedCountTxt"), "0/20");
    EXPECT_EQ(Clock(), roundSeconds);

    PlantAll(15);
    EXPECT_EQ(Plants(), 15);
    DropOver(15);
    EXPECT_EQ(Plants(), 1) << "the land was full: only the last one stays";
    PlantAll(3);
    HoldDroneOver(8);
    TapTheField();
    host.Advance(900ms);
    HoldDroneOver(9);
    TapTheField();  // this seed still falls when the round is won
    UntilWon();
    EXPECT_EQ(host.Text(ui + "seedCountTxt"), "20/20");
    EXPECT_EQ(Plants(), 16);
    EXPECT_THAT(host.Text(ui + "winningMsgTxt"), testing::MatchesRegex("You've planted all the 20 seeds in 3. sec !"));
    EXPECT_EQ(Sent("initScore"), 1);
    EXPECT_EQ(Sent("sg/leaderboard"), 1);
    const MiniGameLeaderBoard best = BestRound(HV_Requests::instance()->GetSeedDropLeaderBoardData());
    EXPECT_EQ(host.Text(ui + "winningMsgTxt"),
              fmt::format("You've planted all the {} seeds in {} sec !", best.score, best.time_taken));
    EXPECT_FALSE(host.IsVisible("PopupPanel.notificationMessageHolder")) << "the server has taken the report";

    LeaveResult();
    host.Tap(ui + "backBtn");
    host.UntilScene("GameScene");
    host.UntilGone("LoadGameData.bgImage");
}

TEST_F(SeedsTest, OnlyAShortTapOnTheFieldDropsASeed) {
    EnterGame();
    StartLongRound();
    HoldDroneOver(99);
    struct Case {
        int framesHeld;  // 18 frames take 0.3 s: a longer press is no tap
        Vec2 way;
        size_t seeds;
    };
    for (const Case& known : {Case{17, {0, 0}, 1}, {19, {0, 0}, 0}, {6, {49, 0}, 1}, {6, {51, 0}, 0}, {6, {0, 0}, 1}}) {
        TapTheField(known.framesHeld, known.way);
        EXPECT_EQ(Seeds(), known.seeds) << known.framesHeld << " frames, " << known.way.x << " pixels";
        TapTheField();
        EXPECT_EQ(Seeds(), std::max<size_t>(known.seeds, 1)) << "the next one has to be loaded first";
        host.Advance(4s);
        EXPECT_EQ(Seeds(), 0) << "what has missed fades away";
    }
    EXPECT_EQ(host.Text(ui + "seedCountTxt"), "5/20");
}

TEST_F(SeedsTest, APlantedSeedWinsThreeSecondsAndKeepsItsHole) {
    EnterGame();
    StartRound();
    const double before = Clock();
    DropOver(5);
    EXPECT_EQ(host.Text(ui + "seedCountTxt"), "1/20");
    EXPECT_NEAR(Clock(), before + 3 - 1.6, 1);
    DropOver(5);
    EXPECT_EQ(host.Text(ui + "seedCountTxt"), "1/20") << "a second one bounces off";
    EXPECT_EQ(Plants(), 1);
    host.Advance(2s);
    EXPECT_EQ(Seeds(), 0);

    host.Tap(ui + "targetBtn");
    host.UntilVisible("SeedingGameDrone.laser");
    Game()->TimeUp();
    host.Advance(1s);
    host.Tap(ui + "restartBtn");
    host.UntilVisible(ui + "countDownPanel");
    EXPECT_FALSE(host.IsVisible("SeedingGameDrone.laser"));
    EXPECT_EQ(Plants(), 0) << "the next round counts down over empty holes";
}

TEST_F(SeedsTest, HelpRunsOutAndRestsWithThePause) {
    EnterGame();
    StartLongRound();
    const double before = Clock();
    host.Tap(ui + "speedupBtn");
    host.Tap(ui + "speedupBtn");
    host.Frames(2);
    EXPECT_EQ(Clock(), before - 1) << "a second tap does nothing";
    for (int beam = 0; beam < 3; ++beam) {
        EXPECT_TRUE(host.IsEnabled(ui + "targetBtn"));
        host.Tap(ui + "targetBtn");
        host.Advance(2s);
        EXPECT_TRUE(host.IsVisible("SeedingGameDrone.laser"));
        host.Tap(ui + "pauseBtn");
        const double paused = Clock();
        const Vec3 place = SeedingGameDrone::instance()->transform().Position();
        host.Advance(9s);
        EXPECT_EQ(Clock(), paused);
        EXPECT_EQ(SeedingGameDrone::instance()->transform().Position(), place);
        EXPECT_TRUE(host.IsVisible("SeedingGameDrone.laser"));
        host.Tap(ui + "pauseResumeBtn");
        host.Advance(3.2s);
        EXPECT_FALSE(host.IsVisible("SeedingGameDrone.laser"));
    }
    EXPECT_FALSE(host.IsEnabled(ui + "targetBtn"));
    EXPECT_FALSE(Game()->IsSpeedUpActivated());
}

TEST_F(SeedsTest, ARoundThatIsWonDuringAPauseLeavesNoneBehind) {
    EnterGame();
    const auto winDuringAPause = [this] {
        StartRound();
        for (int i = 0; i < 19; ++i) Game()->ClaimSeed();
        HoldDroneOver(8);
        TapTheField();
        host.Tap(ui + "pauseBtn");
    };
    winDuringAPause();
    host.Advance(1.5s);
    EXPECT_FALSE(Game()->IsGameRunning());
    host.Tap(ui + "pauseExitBtn");
    host.Advance(5s);
    EXPECT_TRUE(host.IsVisible(ui + "startBtn")) << "he has left before the result came";

    winDuringAPause();
    UntilWon();
    LeaveResult();
    StartRound();
    host.Advance(5s);
    EXPECT_NEAR(Clock(), roundSeconds - 5, 1);
}

TEST_F(SeedsTest, ALostRoundIsNotReportedAndALeftOneHasNoResult) {
    EnterGame();
    StartRound();
    host.Advance(10s);
    host.Tap(ui + "pauseBtn");
    host.Advance(500ms);
    host.Tap(ui + "pauseExitBtn");
    host.Advance(80s);
    EXPECT_TRUE(host.IsVisible(ui + "startBtn"));

    StartRound();
    EXPECT_EQ(Clock(), roundSeconds);
    host.Tap(ui + "targetBtn");
    host.Tap(ui + "pauseBtn");
    host.Tap(ui + "pauseExitBtn");
    StartRound();
    EXPECT_EQ(host.Read(ui + "targetCDImage")["fill"].AsNumber(), 0) << "the beam was of another round";
    host.Advance(std::chrono::seconds(roundSeconds + 1));
    EXPECT_TRUE(host.IsVisible(ui + "resultLostUi"));
    EXPECT_EQ(Sent("initScore"), 3);
    EXPECT_EQ(Sent("sg/leaderboard"), 0);
}

TEST_F(SeedsTest, TheLastBlowPressesNothingOfTheResult) {
    const auto win = [] {
        for (int i = 0; i < 20; ++i) Game()->ClaimSeed();
    };
    EnterGame();
    ExpectNoBlowReaches({{"won", win, ui + "resultWinUi", ui + "continueBtn"},
                         {"part of a quest", win, quest + "holder", quest + "questWinContinueBtn", questPart},
                         {"time up", [] { Game()->TimeUp(); }, ui + "resultLostUi", ui + "ExitBtn"}},
                        "*/sg/leaderboard");
}

TEST_F(SeedsTest, TheRoundWaitsForItsRegistration) {
    EnterGame();
    host.server.Hold(registerRun);
    host.Tap(ui + "startBtn");
    EXPECT_NEAR(host.UntilVisible(ui + "countDownPanel"), 3.6, 0.2) << "the bar starts it";
    host.Advance(8s);
    EXPECT_FALSE(Game()->IsGameRunning());
    host.Release(registerRun);
    host.Advance(100ms);
    EXPECT_TRUE(Game()->IsGameRunning());
    EXPECT_GT(Game()->GetGameRowId(), 0);
}

}  // namespace
}  // namespace harvale
