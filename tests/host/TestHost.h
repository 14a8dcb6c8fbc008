#pragma once
/// The whole game without a window, played by a test:
///
///     TestHost host;                                   // a fresh install with a server of its own
///     host.SignIn();
///     host.Tap("ShopPanelUi.buyBtn");
///     host.Advance(2s);
///     EXPECT_EQ(host.Text("ShopPanelUi.price"), "12.5 USDT");
///
/// Addresses are those of docs/driving.md. What cannot be done fails the test with the driver's sentence.

#include <gtest/gtest.h>

#include <chrono>
#include <memory>
#include <string>

#include "engine/host/Driver.h"
#include "host/GameBesideServer.h"

namespace harvale {

using namespace std::chrono_literals;

class TestHost : GameBesideServer {
public:
    using GameBesideServer::server;

    struct Options {
        PlatformKind platform = PlatformKind::WebGl;
        std::string appVersion = "1.2.7";
        int width = 1280, height = 720;
        /// Starts with this player signed in, as after an earlier visit.
        bool hasSession = false;
        /// Otherwise a reminder covers the farm until the player answers it.
        bool hasTwoFactor = true;
        /// The session's player knows the farm: neither its intro nor the tours that open by themselves come up.
        bool knowsFarm = true;
        std::string farm = "sunny_acre";
        /// When the game and its server begin. Their time only passes with the game's frames.
        std::string time = localserver::Options::ForTests().time;
        /// "OlderFarm" has the older panels.
        std::string scene = "GameScene";
    };
    TestHost() : TestHost(Options()) {}
    explicit TestHost(const Options& options);

    void Advance(std::chrono::duration<double> gameTime);
    void Frames(int count);
    /// The player leaves the game for so long.
    void Pass(std::chrono::seconds time);
    /// Game seconds until the element shows, or the scene is there; fails after `within`.
    double UntilVisible(const std::string& at, std::chrono::duration<double> within = 10s);
    double UntilGone(const std::string& at, std::chrono::duration<double> within = 10s);
    double UntilText(const std::string& at, const std::string& text, std::chrono::duration<double> within = 10s);
    double UntilScene(const std::string& name, std::chrono::duration<double> within = 30s);
    /// The line that tells briefly what has happened.
    void UntilToast(const std::string& text, std::chrono::duration<double> within = 10s);
    std::string Toast() { return Text(toast); }
    static constexpr const char* toast = "PopupPanel.notificationDialogueMsg";
    /// New balances come by a stream, in real time.
    void UntilBalance(const std::string& assetId, double balance);
    /// Plays on until the server keeps so many replies back that it was told to hold.
    void UntilHeld(const std::string& path, int count = 1);

    /// On the sign-in page, as the owner of the server's farm or somebody else, with the mailed code if one is asked
    /// for.
    void SignIn(const std::string& email = "rosie@sunnyacre.farm", const std::string& password = "sunny-acre");
    /// From the start of a session to the player's farm, past the lobby by its own button.
    void GoToFarm();

    void Tap(const std::string& at, std::chrono::duration<double> hold = 100ms);
    /// The middle of an element in pixels, for taps on whatever lies there by then.
    JsonValue PlaceOf(const std::string& at);
    /// As quickly as many people do: each tap falls on whatever the last one has brought there.
    void TapInRow(const JsonValue& place, int taps);
    void TapTwice(const std::string& at) { TapInRow(PlaceOf(at), 2); }
    /// Where no element has to be hit: in shares of the window, (0, 0) being its upper left corner.
    void TapAt(double right, double down) { Do({{"do", "tap"}, {"at", Spot(right, down)}}); }
    JsonValue Spot(double right, double down) const;
    void Type(const std::string& at, const std::string& text);
    void Drag(const std::string& from, const std::string& to, std::chrono::duration<double> hold = 0s);
    void Key(const std::string& key);
    /// Why a tap is not possible; "" when it is (and was done).
    std::string TapError(const std::string& at);

    JsonValue Read(const std::string& at);
    std::string Text(const std::string& at) { return Read(at)["text"].AsText(); }
    bool IsVisible(const std::string& at) { return Read(at)["visible"].AsBool(); }
    bool IsEnabled(const std::string& at) { return Read(at)["enabled"].AsBool(); }
    std::string Scene();
    JsonValue Setting(const std::string& key);
    void SetSetting(const std::string& key, JsonValue value);
    /// What went to outside services since the last call.
    JsonValue Outside();
    void Shot(const std::string& file);
    /// The player pulls at the window.
    void Resize(int width, int height) { program->Resize(width, height); }

    /// Lets a reply go that the server holds back, and waits until it is here. Fails when nobody has asked for it.
    void Release(const std::string& path);

    /// What the player has of an asset, for the server and, once its stream has told the game, on screen.
    void SetBalance(const std::string& assetId, double balance);

    /// Any command; fails the test when it is refused.
    JsonValue Do(JsonValue::Object command);
    /// A line as other programs send it, and the line that they get.
    std::string Say(std::string_view line) { return driver->DoLine(line); }

private:
    std::unique_ptr<Driver> driver;
};

}  // namespace harvale
