// Two players at one server, each with a game of his own, spend a day together.

#include <ctime>

#include "localserver/base/Secrets.h"
#include "stories/Farmer.h"
#include "stories/OtherPlayer.h"

namespace harvale {
namespace {

/// Steps that both take, whoever's game it is.
class Hands {
public:
    using Ask = std::function<JsonValue(const JsonValue::Object&)>;
    explicit Hands(Ask ask) : ask(std::move(ask)) {}

    JsonValue Do(const JsonValue::Object& what) const {
        JsonValue answer = ask(what);
        if (!answer["ok"].AsBool()) ADD_FAILURE() << JsonValue(what).ToJson() << ": " << answer["error"].Text();
        return answer;
    }
    void Tap(const std::string& at) const { Do({{"do", "tap"}, {"at", at}}); }
    void TapIfSeen(const std::string& at) const {
        if (!Do({{"do", "read"}, {"at", at}})["visible"].AsBool()) return;
        Tap(at);
        Wait(1);
    }
    void Type(const std::string& at, const std::string& text) const {
        Do({{"do", "type"}, {"at", at}, {"text", text}});
    }
    void Wait(double seconds) const { Do({{"do", "advance"}, {"seconds", seconds}}); }
    /// The two games and their server run in real time, on a machine that may be busy.
    void Until(JsonValue::Object what) const {
        what.emplace_back("do", "until");
        what.emplace_back("within", 0.5);
        for (int i = 0; i < 300 && !ask(what)["ok"].AsBool(); ++i) ask({{"do", "wait"}, {"ms", 100}});
        const JsonValue answer = ask(what);
        EXPECT_TRUE(answer["ok"].AsBool()) << answer["error"].Text();
    }
    void UntilVisible(const std::string& at) const {
        Until({{"at", at}, {"visible", true}});
        Wait(1);  // panels pop open
    }
    std::string Text(const std::string& at) const { return Do({{"do", "read"}, {"at", at}})["text"].Text(); }

    void SignIn(const std::string& mail, const std::string& password, const localserver::LocalServer& server) const {
        const std::string field = "HV_Authenticator.inputFields";
        UntilVisible("HV_Authenticator.loginButton");
        Type(field + "[0]", mail);
        Type(field + "[1]", password);
        Tap("HV_Authenticator.loginButton");
        UntilVisible("HV_Authenticator.otpRequestPanel");
        Tap("HV_Authenticator.otpRequestButton");
        UntilVisible("HV_Authenticator.twoFactorPanel");
        Type(field + "[12]", server.LastCode(mail));
        Tap("HV_Authenticator.twoFactorEnterButton");
    }
    /// The game asks for it before it lets him go about.
    void Secure() const {
        UntilVisible("TwoFactorChecker.continueBtn");
        for (const char* tour : {"GameIntro", "GameIntroWelcomeBack", "WeedRemovalOnboarding", "JobBoardIntro"}) {
            Do({{"do", "setting"}, {"key", tour}, {"value", 3}});
        }
        Tap("TwoFactorChecker.continueBtn");
        UntilVisible("TwoFactorSetup.codeField");
        TapIfSeen("XPLevelUpDoneView.closeBtn");
        std::string secret = Text("TwoFactorSetup.QRCodeDisplayText");
        std::erase(secret, ' ');
        Type("TwoFactorSetup.codeField", localserver::AuthenticatorCode(secret, std::time(nullptr)));
        Tap("TwoFactorSetup.codeContinueBtn");
        UntilVisible("TwoFactorSetup.successOkBtn");
        Tap("TwoFactorSetup.successOkBtn");
        Wait(1);
        Do({{"do", "key"}, {"key", "Escape"}});
        Wait(1);
    }
    void UntilHome() const {
        Until({{"scene", "GameScene"}});
        Until({{"at", "LoadGameData.bgImage"}, {"gone", true}});
        Wait(2);
    }
    /// By the farm's code on the world map. What the sign of the farm says.
    std::string Visit(const std::string& code) const {
        Tap("MenuPanelUi.hvMenuButton");
        Wait(1);
        Tap("MenuPanelUi.visitFriendsBtn");
        UntilVisible("MapUiController.searchFarm");
        Wait(1);
        Type("MapUiController.farmCode", code);
        Tap("MapUiController.searchFarm");
        UntilVisible("CoPlayerFarmUiController.farmNameTxt");
        Wait(3);
        return Text("CoPlayerFarmUiController.farmNameTxt");
    }
    void GoHome() const {
        Tap("CoPlayerFarmUiController.myFarm");
        UntilVisible("/GameScene/PlayerFarm");
        UntilHome();
    }
    /// Rank, name and score of all, as the leaderboard shows them.
    std::string Ranks() const {
        TapIfSeen("FloatingUIHandler.lobbyHomeBtn");
        Tap("text:Ranks");
        Wait(3);
        std::string ranks;
        const JsonValue shown = Do({{"do", "list"}, {"at", "MiniGamesLeaderboard"}, {"visible", true}});
        for (const JsonValue& element : shown["elements"].Items()) {
            if (const JsonValue* text = element.Find("text")) ranks += text->Text() + "|";
        }
        Tap("MiniGamesLeaderboard.closeBtn");
        Wait(1);
        return ranks;
    }

private:
    Ask ask;
};

TEST(TwoPlayers, VisitEachOtherAndSeeTheSame) {
    TestHost host{{.hasSession = true}};
    OtherPlayer other(host.server);
    const Hands rosie([&](const JsonValue::Object& what) {
        return JsonValue::Parse(host.Say(JsonValue(what).ToJson())).value_or(JsonValue());
    });
    const Hands hazel([&](const JsonValue::Object& what) { return other.Ask(what); });
    Farmer farmer(host);
    farmer.ComeHome();
    hazel.SignIn("hazel@willowbrook.farm", "willow-brook", host.server);
    hazel.UntilHome();
    hazel.Secure();
    hazel.TapIfSeen("Lobby.farmNowButton");

    EXPECT_EQ(rosie.Visit("WILLOW"), "Willowbrook");
    EXPECT_EQ(hazel.Visit("SUNNY1"), "Sunny Acre");
    rosie.GoHome();
    hazel.GoHome();
    const std::string ranks = rosie.Ranks();
    EXPECT_NE(ranks, "");
    EXPECT_EQ(hazel.Ranks(), ranks);
}

}  // namespace
}  // namespace harvale
