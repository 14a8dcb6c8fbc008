#include "stories/Neighbour.h"

#include <gtest/gtest.h>

#include "localserver/base/Secrets.h"

namespace harvale {

// --- Hands -----------------------------------------------------------------------------------------------------------

JsonValue Neighbour::Do(const JsonValue::Object& what) const {
    JsonValue answer = ask(what);
    if (answer["ok"].AsBool()) return answer;
    throw std::runtime_error(fmt::format("{}: {}: {}", mail, JsonValue(what).ToJson(), answer["error"].Text()));
}

void Neighbour::Tap(const std::string& at) const {
    Do({{"do", "tap"}, {"at", at}});
}

void Neighbour::TapIfSeen(const std::string& at) const {
    if (!Sees(at)) return;
    Tap(at);
    Wait(1);
}

void Neighbour::TapAll(const std::vector<std::string>& buttons) const {
    for (const std::string& button : buttons) {
        UntilVisible(button);
        Tap(button);
    }
    Wait(1);
}

void Neighbour::TapInList(const std::string& at) const {
    for (int pull = 0; pull < 8 && !ask({{"do", "tap"}, {"at", at}})["ok"].AsBool(); ++pull) {
        Do({{"do", "drag"}, {"from", JsonValue::List{450, 600}}, {"to", JsonValue::List{450, 400}}, {"seconds", 2}});
        Wait(1);
    }
    Tap(at);
}

void Neighbour::Type(const std::string& at, const std::string& text) const {
    Do({{"do", "type"}, {"at", at}, {"text", text}});
}

void Neighbour::Wait(double seconds) const {
    Do({{"do", "advance"}, {"seconds", seconds}});
}

/// Tries again for at least 30 s of real time: the server may be slow on a busy machine.
void Neighbour::Until(JsonValue::Object what) const {
    what.emplace_back("do", "until");
    what.emplace_back("within", 0.5);
    for (int i = 0; i < 300 && !ask(what)["ok"].AsBool(); ++i) ask({{"do", "wait"}, {"ms", 100}});
    Do(what);
}

void Neighbour::UntilVisible(const std::string& at) const {
    Until({{"at", at}, {"visible", true}});
    Wait(1);  // panels open with an animation
}

std::string Neighbour::Text(const std::string& at) const {
    return Do({{"do", "read"}, {"at", at}})["text"].Text();
}

bool Neighbour::Sees(const std::string& at) const {
    return ask({{"do", "read"}, {"at", at}})["visible"].AsBool();
}

void Neighbour::Leave() const {
    for (int i = 0; i < 4 && !Sees("FloatingUIHandler.jobsButton"); ++i) {
        if (Sees("Lobby.farmNowButton")) return TapAll({"Lobby.farmNowButton"});
        Do({{"do", "key"}, {"key", "Escape"}});
        Wait(1);
    }
}

// --- The way to the farm ---------------------------------------------------------------------------------------------

void Neighbour::SignIn(const std::string& password) const {
    UntilVisible("SignInForm.loginButton");
    Type("SignInForm.loginEmail", mail);
    Type("SignInForm.loginPassword", password);
    Tap("SignInForm.loginButton");
    UntilVisible("SignInForm.otpRequestPanel");
    Tap("SignInForm.otpRequestButton");
    UntilVisible("SignInForm.twoFactorPanel");
    Type("SignInForm.mailCode", server.LastCode(mail));
    Tap("SignInForm.twoFactorEnterButton");
}

/// Returns the code of the player's authenticator app. Rosie has none: from the server's own player, any code is
/// accepted.
std::string Neighbour::Code() const {
    return secret.empty() ? "123456" : localserver::AuthenticatorCode(secret, server.Now());
}

void Neighbour::Secure() {
    const std::string newLevel = "XPLevelUpDoneView.closeBtn", begin = "TwoFactorChecker.continueBtn";
    for (int i = 0; i < 300 && !Sees(begin); ++i) {
        TapIfSeen(newLevel);  // a new level may be celebrated first
        ask({{"do", "wait"}, {"ms", 100}});
        Wait(0.5);
    }
    for (const char* tour : {"GameIntro", "GameIntroWelcomeBack", "WeedRemovalOnboarding", "JobBoardIntro",
                             "AvatarJobsOnboarding", "AvatarStatusOnboarding", "WalletOnboarding",
                             "HVXMiningOnBoarding", "AssetMiningOnboarding", "PlayerFarmMillOnboarding"}) {
        Do({{"do", "setting"}, {"key", tour}, {"value", 3}});
    }
    UntilVisible(begin);
    Tap(begin);
    UntilVisible("TwoFactorSetup.codeField");
    TapIfSeen(newLevel);
    secret = Text("TwoFactorSetup.QRCodeDisplayText");
    std::erase(secret, ' ');
    Type("TwoFactorSetup.codeField", Code());
    Tap("TwoFactorSetup.codeContinueBtn");
    UntilVisible("TwoFactorSetup.successOkBtn");
    Tap("TwoFactorSetup.successOkBtn");
    Wait(1);
    Do({{"do", "key"}, {"key", "Escape"}});
    Wait(1);
}

void Neighbour::UntilHome() const {
    Until({{"scene", "GameScene"}});
    Until({{"at", "LoadGameData.bgImage"}, {"gone", true}});
    Wait(2);
}

void Neighbour::ShowPapers() const {
    for (const char* step : {"awaiting_applicant", "review"}) {
        EXPECT_EQ(Session().Post("pages/kycStart?webView=1", std::string("step=") + step).status, 200);
    }
}

void Neighbour::Sleep(std::chrono::seconds time) {
    Do({{"do", "pause"}, {"seconds", double(time.count())}});
    Wait(3);
}

// --- What neighbours do ----------------------------------------------------------------------------------------------

std::string Neighbour::Visit(const std::string& code) const {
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

void Neighbour::GoHome() const {
    Tap("CoPlayerFarmUiController.myFarm");
    UntilVisible("/GameScene/PlayerFarm");
    UntilHome();
    TapIfSeen("Lobby.farmNowButton");
}

void Neighbour::GrindAt(const std::string& farm, const std::string& crop) const {
    const std::string next = "NewGrindingManager.feedStartBtn";
    TapAll({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.grindBtn", next, "text:" + crop, next});
    UntilVisible("GrindingMillRow{0}");
    TapInList("text:" + farm);
    Tap(next);
    UntilVisible("ActiveGrindingRow");
    Leave();
}

void Neighbour::OfferWork() const {
    TapAll({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.miningBtn", "text:Asset mining",
            "MiningPanelUi.filterBtn", "text:Seeds", "text:Corn Seeds x 50", "AssetMinePane.sam_startMineBtn"});
    UntilVisible("text:0/1");
    int card = 0;
    while (card < 9 && Text(fmt::format("ActiveMineCard{{{}}}.assetNameTxt", card)) != "Corn Seeds") ++card;
    TapAll({fmt::format("ActiveMineCard{{{}}}.hireBtn", card), "StagePopups.hireMinersBtn"});
    UntilVisible(fmt::format("ActiveMineCard{{{}}}.cancelBtn", card));
    Leave();
}

void Neighbour::TakeWork() const {
    TapAll(
        {"FloatingUIHandler.jobsButton", "JobItem{0}", "MiningAvatarStatus.playBtn", "LakeUi.jobFishingGamestartBtn"});
    CatchFish();
    Tap("MiningJobFishingTask.successPopupBtn");
    UntilHome();
    TapAll({"MiningAvatarStatus.closeBtn", "Lobby.farmNowButton"});  // the job board has opened again
}

/// Fishes until the job is done, in several rounds if one isn't enough.
void Neighbour::CatchFish() const {
    const std::string won = "MiningJobFishingTask.successPopupBtn", again = "MiningJobFishingTask.tryAgainPopupBtn";
    for (int cast = 0; cast < 80 && !Sees(won); ++cast) {
        if (Sees(again)) TapAll({again});
        ask({{"do", "tap"}, {"at", "RoundDisplay.beforeThrow/ThrowBtn"}, {"hold", 0.2}});
        ask({{"do", "until"}, {"at", "FishingPointManager.capturedFish"}, {"visible", true}, {"within", 6}});
        ask({{"do", "tap"}, {"at", "RoundDisplay.reelPullBtn"}, {"hold", 1.2}});
        Wait(0.7);
        TapIfSeen("RoundDisplay.carryBtn");
    }
    UntilVisible(won);
}

std::string Neighbour::AddressFor(const std::string& currency) const {
    return Session().Get("api/v2/peatio/account/deposit_address/" + currency).json["address"].Text();
}

void Neighbour::SendMoney(const std::string& address, int amount) const {
    // The profile reloads his identity, which is verified by now.
    TapAll({"MenuPanelUi.hvMenuButton", "MenuPanelUi.profileBtn", "ProfilePanelUi.closeBtn"});
    TapAll({"PortfolioUi.portfolioBtn", "PortfolioUi.walletPanelBtn", "text:USDT", "WalletPanelUi.withdrawTab"});
    TapIfSeen("WalletNewAddress.zeroAddnewAddressButton");
    TapIfSeen("WalletNewAddress.addNewAddressBtn");
    Type("WalletNewAddress.newAddressField", address);
    Type("WalletNewAddress.beneficiaryNameField", "My neighbour");
    Tap("WalletNewAddress.addAddressSubmitBtn");
    UntilVisible("WalletNewAddress.otpField");
    Type("WalletNewAddress.otpField", server.LastCode(mail));
    Tap("WalletNewAddress.otpSubmitBtn");
    Until({{"at", "WalletNewAddress.otpField"}, {"gone", true}});
    int row = 0;
    while (row < 5 && Text(fmt::format("WalletAddressItem{{{}}}.addressName", row)) != "My neighbour") ++row;
    TapAll({fmt::format("WalletAddressItem{{{}}}.withdrawBtn", row)});
    Type("WithdrawalForm.amountField", std::to_string(amount));
    Type("WithdrawalForm._2faCodeField", Code());
    Tap("WithdrawalForm.withdrawNowBtn");
    UntilVisible(fmt::format("text:Withdraw amount of {} USDT is Processed.", amount));
    Leave();
}

std::string Neighbour::Ranks() const {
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

// --- His books -------------------------------------------------------------------------------------------------------

localserver::Client Neighbour::Session() const {
    return localserver::Client(server, Do({{"do", "setting"}, {"key", "token"}})["value"].Text());
}

double Neighbour::Balance(const std::string& assetId) const {
    const localserver::Json books = Session().Get("api/v1/game/player/asset_balances").Data();
    for (const localserver::Json& kept : books["balances"].Items()) {
        if (kept["asset"]["id"].Text() == assetId) return kept["balance"].Number();
    }
    return 0;
}

}  // namespace harvale
