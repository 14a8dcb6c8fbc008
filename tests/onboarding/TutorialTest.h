#pragma once
/// A new player on Rose's farm. He reads, taps to go on, and does what the hand shows.

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/ShownFarm.h"
#include "crops_animals/crops/CropDetailedPanel.h"
#include "engine/host/Address.h"
#include "host/TestHost.h"
#include "onboarding/OnBoardUI.h"
#include "onboarding/OnboardingManager.h"
#include "server/records/Account.h"
#include "session/AllAssetsData.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"

namespace harvale {

class TutorialTest : public testing::Test {
protected:
    /// Enters Rose's farm with `level` tasks of the tutorial completed.
    void Enter(int level, int width = 1280, int height = 720) {
        host.reset();
        host = std::make_unique<TestHost>(TestHost::Options{.width = width, .height = height, .hasSession = true});
        host->server.Answer("GET */player/settings",
                            fmt::format(R"({{"settings":[{{"name":"onboarding_level","value":"{}"}}]}})", level), 0);
        ArriveAtRose();
    }
    void ArriveAtRose() {
        host->UntilScene("GameScene");
        host->UntilGone("LoadGameData.bgImage");
        host->server.ForgetRequests();
        host->Advance(200ms);
    }

    bool IsShown(const std::string& at) { return host->IsVisible(at); }
    std::string Sentence() { return IsShown(words) ? host->Text(words) : ""; }
    static double Balance(const std::string& assetId) { return AllAssetsData::instance()->GetAvailableBal(assetId); }

    /// Does the next thing that the tutorial asks for, if any.
    void DoWhatIsAsked() {
        const std::string anywhere = "OnboardingUIEvents.tapToContinue";
        if (IsShown(anywhere)) return host->IsEnabled(anywhere) ? host->Tap(anywhere) : void();
        if (IsShown("CropHint.holder")) return PullTool();
        if (!IsShown("GoalMark.hand/Hand")) return;
        const JsonValue::List tip = host->Read("GoalMark.hand")["screen"].Items();
        host->Do({{"do", "tap"}, {"at", JsonValue::List{tip[0], tip[1]}}});
    }
    /// Drags the tool from the crop's card to the plot, as the hand shows. Does nothing while the card is covered.
    void PullTool() {
        for (const char* tool : {"[0]", "[3]", "[5]"}) {
            const std::string at = std::string("CropDetailedPanel.tools") + tool;
            if (!IsShown(at)) continue;
            const std::string plot = Address::Of(CropDetailedPanel::instance()->Plot()->object());
            host->Say(JsonValue(JsonValue::Object{{"do", "drag"}, {"from", at}, {"to", plot}}).ToJson());
            return host->Advance(500ms);
        }
    }

    /// Whether the player has to do something, which the hand shows.
    bool IsAsked() { return !IsShown("OnboardingUIEvents.tapToContinue") && IsShown("GoalMark.hand/Hand"); }

    /// Plays until Rose says `sentence`, or `at` shows. Returns everything that she has said.
    std::vector<std::string> PlayUntil(const std::string& at, const std::string& sentence = "") {
        std::vector<std::string> said;
        for (int i = 0; i < 1500; ++i) {
            const std::string now = Sentence();
            if (!now.empty() && (said.empty() || said.back() != now)) said.push_back(now);
            if (sentence.empty() ? IsShown(at) : now == sentence) return said;
            if (onAsked && IsAsked() && std::exchange(askedFor, now) != now) onAsked();
            DoWhatIsAsked();
            host->Advance(300ms);
        }
        ADD_FAILURE() << at << sentence << " never came; Rose says: " << Sentence();
        return said;
    }
    void PlayUntilSaid(const std::string& sentence) { PlayUntil("", sentence); }

    /// Plays all tasks that are left, and taps through their rewards, up to Rose's farewell.
    void PlayToTheEnd() {
        const std::string reward = "OnboardingSuccessScreen.taskRewardPanelHolder";
        for (int task = FarmInit::currentTaskIndex; task < 5; ++task) {
            if (task == 0) PlayUntilSaid("This corn is ripe. Let us bring it in!");
            if (task == 0) continue;
            PlayUntil(reward);
            host->Advance(6s);
            host->Tap(reward);
            host->Advance(1s);
        }
        host->UntilVisible("ClaimRewardScreen.toGiftsBtn");
    }

    /// Signs up a new player named Nora.
    void SignUp() {
        host->Tap("SignUpForm.goRegisterButton");
        host->Advance(500ms);
        host->Type("SignUpForm.regFirstNameIF", "Nora");
        host->Type("SignUpForm.regEmailIF", "nora@clover.farm");
        host->Type("SignUpForm.regPswdIF", "clover-field");
        host->Tap("SignUpForm.iAgreeToggle");
        host->Tap("SignUpForm.registerButton");
        host->UntilVisible("SignUpForm.signupOtpPanel");
        host->Type("SignUpForm.signupOtpIF", host->server.LastCode("nora@clover.farm"));
        host->Tap("SignUpForm.signupOtpSubmit");
    }
    /// Answers the questions that open one after the other on his own farm, then skips Rose's intro.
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
    /// Goes on from the last gift to his own farm.
    void LeaveRose() {
        host->UntilText("ClaimRewardScreen.congratulationsText", "Well done, Nora!");
        host->Tap("ClaimRewardScreen.toGiftsBtn");
        host->Advance(1s);
        host->Tap("ClaimRewardScreen.continueToFarmButton");
        host->UntilVisible("LoadGameData.bgImage");
        host->UntilGone("LoadGameData.bgImage", 30s);
    }

    /// The levels of the tutorial that the server was sent, such as "1 2 ".
    std::string ToldLevels() {
        std::string levels;
        for (const auto& request : host->server.Requests()) {
            const std::string begin = "name=onboarding_level&value=";
            if (request.verb == "POST" && request.body.starts_with(begin))
                levels += request.body.substr(begin.size()) + " ";
        }
        return levels;
    }

    const std::string words = "OnboardingUIEvents.dialogueText";
    std::function<void()> onAsked;  ///< called once for each sentence, before the player does what it asks for
    std::string askedFor;
    std::unique_ptr<TestHost> host;
};

}  // namespace harvale
