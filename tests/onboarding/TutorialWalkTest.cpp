// The whole tutorial, by taps where the hand stands.

#include <gmock/gmock.h>

#include "onboarding/TutorialTest.h"

namespace harvale {
namespace {

using testing::Contains;
using testing::ElementsAre;

class WalkTest : public TutorialTest {
protected:
    void SignUp() {
        const auto field = [](int index) { return fmt::format("HV_Authenticator.inputFields[{}]", index); };
        host->Tap("HV_Authenticator.goRegisterButton");
        host->Advance(500ms);
        for (const auto& [index, text] :
             {std::pair(2, "Nora"), {4, "nora@clover.farm"}, {5, "clover-field"}, {11, "Norway"}}) {
            host->Type(field(index), text);
        }
        host->Tap("HV_Authenticator.iAgreeToggle");
        host->Tap("HV_Authenticator.registerButton");
        host->UntilVisible("HV_Authenticator.signupOtpPanel");
        host->Type(field(10), host->server.LastCode("nora@clover.farm"));
        host->Tap("HV_Authenticator.signupOtpSubmit");
    }
};

TEST_F(WalkTest, ANewPlayerIsLedFromTheFirstHarvestToHisOwnFarmWithGifts) {
    host = std::make_unique<TestHost>();
    SignUp();
    ArriveAtRose();
    host->Tap("text:Visit Rose");
    const std::vector<std::string> said = PlayUntil("OnboardingSuccessScreen.taskRewardPanelHolder");
    EXPECT_EQ(said.front(), "Hello Nora! I am Rose. Welcome to my farm.");
    EXPECT_THAT(said, Contains("Corn takes 2 hours, carrots 4. They grow while you are away."));
    EXPECT_EQ(said.size(), 12);

    for (const char* gift : {"2 x Trial Crop Land", "1 x Trial Cow", "1 x Trial Goat", "2 x Trial Hen"}) {
        PlayUntil("OnboardingSuccessScreen.taskRewardPanelHolder");
        EXPECT_EQ(host->Text("OnboardingSuccessScreen.unlockedAssetCardName"), gift);
        host->Advance(6s);
        host->Tap("OnboardingSuccessScreen.taskRewardPanelHolder");
        host->Advance(1s);
    }
    EXPECT_EQ(ToldLevels(), "1 2 3 4 ");
    host->UntilText("ClaimRewardScreen.congratulationsText", "Well done, Nora!");
    host->Tap("ClaimRewardScreen.toGiftsBtn");
    host->Advance(1s);
    host->Tap("ClaimRewardScreen.continueToFarmButton");
    host->UntilVisible("LoadGameData.bgImage");
    host->UntilGone("LoadGameData.bgImage", 30s);
    host->UntilVisible("FarmNameChecker.continueBtn");
    EXPECT_EQ(*shownFarm, FarmType::PLAYER_FARM);
    EXPECT_FALSE(*FarmInit::isRedirectionFromRoseFarm);
    EXPECT_EQ(Balance("oclt"), 2);
    EXPECT_EQ(Balance("cowt"), 1);
}

}  // namespace
}  // namespace harvale
