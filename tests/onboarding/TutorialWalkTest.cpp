// The whole tutorial, by taps where the hand stands.

#include <gmock/gmock.h>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "onboarding/OnBoardUI.h"
#include "onboarding/TutorialTest.h"
#include "server/records/Account.h"
#include "session/LoadGameData.h"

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
    /// On the own farm one question follows the other, and then Rose shows him round.
    void SettleIn() {
        host->UntilVisible("FarmNameChecker.continueBtn");
        host->Type("FarmNameChecker.farmNameInputField", "Clover Field");
        host->Tap("FarmNameChecker.continueBtn");
        host->UntilVisible("FarmNameChecker.successBtn");
        host->Tap("FarmNameChecker.successBtn");
        host->UntilVisible("TwoFactorChecker.continueBtn");
        host->Advance(3s);
        EXPECT_FALSE(OnBoardUI::instance()->isOnBoardUiOpen);
        host->Tap("TwoFactorChecker.continueBtn");
        host->UntilVisible("ProfilePanelUi.holder");
        host->Advance(1s);
        LoadGameData::instance()->GetUserProfile()->otp = true;
        PanelRegistry::Close(PanelNames::PROFILE);
        host->UntilVisible("text:And this is yours! Shall I show you what is where?");
        host->Tap("text:Skip");
        host->Tap("OnBoardUI.onBoardScreen[9]");
        host->UntilVisible("text:All set!");
        host->Key("Escape");
        host->UntilVisible("Lobby.farmNowButton");
        EXPECT_FALSE(*FarmInit::isRedirectionFromRoseFarm);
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
    EXPECT_EQ(*shownFarm, FarmType::PLAYER_FARM);
    EXPECT_EQ(Balance("oclt"), 2);
    EXPECT_EQ(Balance("cowt"), 1);
    SettleIn();
}

}  // namespace
}  // namespace harvale
