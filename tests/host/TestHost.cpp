#include "host/TestHost.h"

#include <thread>

#include "app/Game.h"
#include "core/constants/SceneNames.h"
#include "engine/ui/Screen.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

localserver::Options ServerOptions(const TestHost::Options& options) {
    localserver::Options server = localserver::Options::ForTests(options.farm);
    server.time = options.time;
    return server;
}

}  // namespace

TestHost::TestHost(const Options& wanted) : GameBesideServer(Harvale(), ServerOptions(wanted)) {
    if (wanted.hasSession) {
        server.SetTwoFactor(wanted.hasTwoFactor);
        KeepSession();
        if (wanted.knowsFarm) MarkToursSeen();
    }
    options.platform = wanted.platform;
    options.appVersion = wanted.appVersion;
    options.width = wanted.width;
    options.height = wanted.height;
    Start();
    farmScene = wanted.scene;
    driver = std::make_unique<Driver>(*program);
    Frames(2);
}

JsonValue TestHost::Do(JsonValue::Object command) {
    const JsonValue asked(std::move(command));
    JsonValue answer = driver->Do(asked);
    if (!answer["ok"].AsBool()) ADD_FAILURE() << asked.ToJson() << ": " << answer["error"].AsText();
    return answer;
}

void TestHost::Advance(std::chrono::duration<double> gameTime) {
    Do({{"do", "advance"}, {"seconds", gameTime.count()}});
}
void TestHost::Frames(int count) {
    Do({{"do", "frames"}, {"count", count}});
}

void TestHost::Pass(std::chrono::seconds time) {
    Do({{"do", "pause"}, {"seconds", double(time.count())}});
}

double TestHost::UntilVisible(const std::string& at, std::chrono::duration<double> within) {
    return Do({{"do", "until"}, {"at", at}, {"visible", true}, {"within", within.count()}})["after"].AsNumber();
}
double TestHost::UntilGone(const std::string& at, std::chrono::duration<double> within) {
    return Do({{"do", "until"}, {"at", at}, {"gone", true}, {"within", within.count()}})["after"].AsNumber();
}
double TestHost::UntilText(const std::string& at, const std::string& text, std::chrono::duration<double> within) {
    return Do({{"do", "until"}, {"at", at}, {"text", text}, {"within", within.count()}})["after"].AsNumber();
}
double TestHost::UntilScene(const std::string& name, std::chrono::duration<double> within) {
    return Do({{"do", "until"}, {"scene", name}, {"within", within.count()}})["after"].AsNumber();
}

void TestHost::GoToFarm() {
    UntilScene(farmScene);
    UntilGone("LoadGameData.bgImage");
    Tap("Lobby.farmNowButton");
}

void TestHost::SignIn(const std::string& email, const std::string& password) {
    UntilVisible("SignInForm.loginButton");
    TapError("text:Skip");  // a fresh install begins with pages about the game
    Advance(500ms);
    Type("SignInForm.loginEmail", email);
    Type("SignInForm.loginPassword", password);
    Tap("SignInForm.loginButton");
    Frames(2);
    if (!IsVisible("SignInForm.otpRequestPanel")) return;
    Tap("SignInForm.otpRequestButton");
    UntilVisible("SignInForm.twoFactorPanel");
    Type("SignInForm.mailCode", server.LastCode(email));
    Tap("SignInForm.twoFactorEnterButton");
}

void TestHost::UntilToast(const std::string& text, std::chrono::duration<double> within) {
    UntilText(toast, text, within);
}

void TestHost::UntilHeld(const std::string& path, int count) {
    const auto isHeld = [&] {
        program->WaitForQuickReplies();  // then the server has answered all other requests
        return server.WaitForHeld(path, count, 0ms);
    };
    int frames = 0;
    while (!isHeld() && frames++ < 600) Frames(1);
    EXPECT_LT(frames, 600) << "Nobody has asked for " << path;
}

void TestHost::Release(const std::string& path) {
    UntilHeld(path);
    server.Release(path);
    program->WaitForQuickReplies();
}

void TestHost::SetBalance(const std::string& assetId, double balance) {
    // Waits for the streams first, or the game would miss the change.
    for (int i = 0; i < 1000 && !server.WaitForStreams(2, 10ms); ++i) Frames(1);
    server.SetBalance(assetId, balance);
    UntilBalance(assetId, balance);
}

void TestHost::UntilBalance(const std::string& assetId, double balance) {
    const auto shown = [&] { return AllAssetsData::instance()->GetAvailableBal(assetId); };
    for (int i = 0; i < 1000 && std::abs(shown() - balance) > 1e-6; ++i) {
        std::this_thread::sleep_for(10ms);
        Frames(1);
    }
    EXPECT_NEAR(shown(), balance, 1e-6) << assetId;
}

void TestHost::Tap(const std::string& at, std::chrono::duration<double> hold) {
    Do({{"do", "tap"}, {"at", at}, {"hold", hold.count()}});
}
JsonValue TestHost::Spot(double right, double down) const {
    return JsonValue::List{right * Screen::Size().x, down * Screen::Size().y};
}
JsonValue TestHost::PlaceOf(const std::string& at) {
    const JsonValue::List box = Read(at)["screen"].Items();
    return JsonValue::List{box[0].AsNumber() + box[2].AsNumber() / 2, box[1].AsNumber() + box[3].AsNumber() / 2};
}
void TestHost::TapInRow(const JsonValue& place, int taps) {
    for (int tap = 0; tap < taps; ++tap) {
        Do({{"do", "tap"}, {"at", place}});
        Advance(200ms);
    }
}
void TestHost::Type(const std::string& at, const std::string& text) {
    Do({{"do", "type"}, {"at", at}, {"text", text}});
}
void TestHost::Drag(const std::string& from, const std::string& to, std::chrono::duration<double> hold) {
    Do({{"do", "drag"}, {"from", from}, {"to", to}, {"hold", hold.count()}});
}
void TestHost::Key(const std::string& key) {
    Do({{"do", "key"}, {"key", key}});
}

std::string TestHost::TapError(const std::string& at) {
    return driver->Do(JsonValue::Object{{"do", "tap"}, {"at", at}})["error"].AsText();
}

JsonValue TestHost::Read(const std::string& at) {
    return Do({{"do", "read"}, {"at", at}});
}
std::string TestHost::Scene() {
    return Do({{"do", "scene"}})["name"].AsText();
}
JsonValue TestHost::Setting(const std::string& key) {
    return Do({{"do", "setting"}, {"key", key}})["value"];
}
void TestHost::SetSetting(const std::string& key, JsonValue value) {
    Do({{"do", "setting"}, {"key", key}, {"value", std::move(value)}});
}
JsonValue TestHost::Outside() {
    return Do({{"do", "outside"}})["calls"];
}
void TestHost::Shot(const std::string& file) {
    Do({{"do", "shot"}, {"file", file}});
}

}  // namespace harvale
