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
    /// He has completed so many tasks before.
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

    /// Does one thing, if anything is asked for now.
    void DoWhatIsAsked() {
        const std::string anywhere = "OnboardingUIEvents.tapToContinue";
        if (IsShown(anywhere)) return host->IsEnabled(anywhere) ? host->Tap(anywhere) : void();
        if (IsShown("CropHint.holder")) return PullTool();
        if (!IsShown("GoalMark.hand/Hand")) return;
        const JsonValue::List tip = host->Read("GoalMark.hand")["screen"].Items();
        host->Do({{"do", "tap"}, {"at", JsonValue::List{tip[0], tip[1]}}});
    }
    /// The hint's hand leads from the card to the plot. While Rose still speaks, the card is covered.
    void PullTool() {
        for (const char* tool : {"[0]", "[3]", "[5]"}) {
            const std::string at = std::string("CropDetailedPanel.tools") + tool;
            if (!IsShown(at)) continue;
            const std::string plot = Address::Of(CropDetailedPanel::instance()->Plot()->object());
            host->Say(JsonValue(JsonValue::Object{{"do", "drag"}, {"from", at}, {"to", plot}}).ToJson());
            return host->Advance(500ms);
        }
    }

    /// Something is asked for, and the hand shows what.
    bool IsAsked() { return !IsShown("OnboardingUIEvents.tapToContinue") && IsShown("GoalMark.hand/Hand"); }

    /// Until Rose says that, or `at` shows. Everything that she has said until then.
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

    /// From the running task to Rose's farewell, by the screens on which she tells what he has won.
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

    /// A new player, Nora.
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
    /// From the last gift to the own farm.
    void LeaveRose() {
        host->UntilText("ClaimRewardScreen.congratulationsText", "Well done, Nora!");
        host->Tap("ClaimRewardScreen.toGiftsBtn");
        host->Advance(1s);
        host->Tap("ClaimRewardScreen.continueToFarmButton");
        host->UntilVisible("LoadGameData.bgImage");
        host->UntilGone("LoadGameData.bgImage", 30s);
    }

    /// What the game has told the server about the tutorial: "1 2".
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
    std::function<void()> onAsked;  ///< once for each sentence, before the player does what it asks for
    std::string askedFor;
    std::unique_ptr<TestHost> host;
};

}  // namespace harvale
