// Plays the whole tutorial by taps where the hand points.

#include <gmock/gmock.h>

#include "onboarding/TutorialTest.h"

namespace harvale {
namespace {

using testing::Contains;

TEST_F(TutorialTest, ANewPlayerIsLedFromTheFirstHarvestToHisOwnFarmWithGifts) {
    host = std::make_unique<TestHost>();
    SignUp();
    ArriveAtRose();
    host->Tap("text:Visit Rose");
    const std::vector<std::string> said = PlayUntil("OnboardingSuccessScreen.taskRewardPanelHolder");
    EXPECT_EQ(said.front(), "Hello Nora! I am Rose. Welcome to my farm.");
    EXPECT_THAT(said, Contains("Corn takes 2 hours, carrots 4. They grow while you are away."));
    EXPECT_EQ(said.size(), 12);
    EXPECT_EQ(AllAssetsData::instance()->GetTotalBal("cos"), 36) << "four seeds are in the ground";

    for (const auto& [gift, reported] : {std::pair("2 x Trial Crop Land", "crops_done"),
                                         {"1 x Trial Cow", "animals_done"},
                                         {"1 x Trial Goat", "tokens_done"},
                                         {"2 x Trial Hen", "exchange_done"}}) {
        PlayUntil("OnboardingSuccessScreen.taskRewardPanelHolder");
        EXPECT_EQ(host->Text("OnboardingSuccessScreen.unlockedAssetCardName"), gift);
        EXPECT_THAT(host->Outside().ToJson(), testing::HasSubstr(reported));
        host->Advance(6s);
        host->Tap("OnboardingSuccessScreen.taskRewardPanelHolder");
        host->Advance(1s);
    }
    EXPECT_EQ(ToldLevels(), "1 2 3 4 ");
    LeaveRose();
    EXPECT_EQ(*shownFarm, FarmType::PLAYER_FARM);
    EXPECT_EQ(Balance("oclt"), 2);
    EXPECT_EQ(Balance("cowt"), 1);
    SettleIn();
    EXPECT_EQ(host->Read("XPLevelUpButton.filling")["fill"].AsNumber(), 0) << "he begins without experience";
}

}  // namespace
}  // namespace harvale
