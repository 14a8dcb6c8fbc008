#pragma once
/// Plays the whole game without a window:
///
///     TestHost host{{.hasSession = true}};             // the player is signed in at a server of its own
///     host.GoToFarm();
///     host.SetBalance("hvx", 5000);
///     host.Tap("PortfolioUi.portfolioBtn");
///     host.Advance(500ms);
///     EXPECT_EQ(host.Text("PortfolioUi.gcBalanceTxt"), "5000.00");
///
/// docs/driving.md explains the addresses. A step that isn't possible fails the test, with the driver's message.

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
        /// Signs in the owner of the server's farm before the game starts, as after an earlier visit.
        bool hasSession = false;
        /// Without two-factor sign-in, a reminder covers the farm until the player answers it.
        bool hasTwoFactor = true;
        /// With `hasSession`: marks the farm's intro and all tours that open by themselves as seen.
        bool knowsFarm = true;
        std::string farm = "sunny_acre";
        /// Date and time at which the game and its server start. Later, time passes only with the game's frames.
        std::string time = localserver::Options::ForTests().time;
        /// The farm's scene. "OlderFarm" has the older panels.
        std::string scene = "GameScene";
    };
    TestHost() : TestHost(Options()) {}
    explicit TestHost(const Options& options);

    void Advance(std::chrono::duration<double> gameTime);
    void Frames(int count);
    /// Lets the player leave the game for this time, and come back.
    void Pass(std::chrono::seconds time);
    /// Plays until the element is visible, and returns the game seconds that it took. Fails the test after `within`.
    /// The next three wait in the same way.
    double UntilVisible(const std::string& at, std::chrono::duration<double> within = 10s);
    double UntilGone(const std::string& at, std::chrono::duration<double> within = 10s);
    double UntilText(const std::string& at, const std::string& text, std::chrono::duration<double> within = 10s);
    double UntilScene(const std::string& name, std::chrono::duration<double> within = 30s);
    /// Waits for a toast with this text.
    void UntilToast(const std::string& text, std::chrono::duration<double> within = 10s);
    std::string Toast() { return Text(toast); }
    static constexpr const char* toast = "PopupPanel.notificationDialogueMsg";
    /// Waits until the game shows this balance, which arrives by a stream, in real time.
    void UntilBalance(const std::string& assetId, double balance);
    /// Plays until the server holds back `count` replies for `path`.
    void UntilHeld(const std::string& path, int count = 1);

    /// Signs in on the sign-in page, with the mailed code if the game asks for one. By default as the owner of the
    /// server's farm.
    void SignIn(const std::string& email = "rosie@sunnyacre.farm", const std::string& password = "sunny-acre");
    /// Waits for the farm after the start of a session, and leaves the lobby by its button.
    void GoToFarm();

    /// Taps an element, once a player can have read it.
    void Tap(const std::string& at, std::chrono::duration<double> hold = 100ms);
    /// Returns the middle of an element in pixels. Taps there hit whatever lies there by then.
    JsonValue PlaceOf(const std::string& at);
    /// Taps a place several times, as quickly as many people do. Each tap hits whatever the one before it has opened
    /// there.
    void TapInRow(const JsonValue& place, int taps);
    void TapTwice(const std::string& at) { TapInRow(PlaceOf(at), 2); }
    /// Taps a place in the window, whatever lies there. (0, 0) is the upper left corner, (1, 1) the lower right one.
    void TapAt(double right, double down) { Do({{"do", "tap"}, {"at", Spot(right, down)}}); }
    JsonValue Spot(double right, double down) const;
    void Type(const std::string& at, const std::string& text);
    void Drag(const std::string& from, const std::string& to, std::chrono::duration<double> hold = 0s);
    void Key(const std::string& key);
    /// Taps an element if possible, and returns "". Otherwise returns the reason why not.
    std::string TapError(const std::string& at);

    JsonValue Read(const std::string& at);
    std::string Text(const std::string& at) { return Read(at)["text"].AsText(); }
    bool IsVisible(const std::string& at) { return Read(at)["visible"].AsBool(); }
    bool IsEnabled(const std::string& at) { return Read(at)["enabled"].AsBool(); }
    std::string Scene();
    JsonValue Setting(const std::string& key);
    void SetSetting(const std::string& key, JsonValue value);
    /// Returns what the game has sent to outside services, such as the browser, since the last call.
    JsonValue Outside();
    void Shot(const std::string& file);
    void Resize(int width, int height) { program->Resize(width, height); }

    /// Releases a reply that the server holds back, and waits until it has arrived. Fails the test if the game hasn't
    /// asked for `path`.
    void Release(const std::string& path);

    /// Sets the player's balance on the server, and waits until the game shows it.
    void SetBalance(const std::string& assetId, double balance);

    /// Runs any command of the driver. The test fails if the driver refuses it.
    JsonValue Do(JsonValue::Object command);
    /// Runs a command line as other programs send it, and returns the line that they get.
    std::string Say(std::string_view line) { return driver->DoLine(line); }

private:
    std::unique_ptr<Driver> driver;
};

}  // namespace harvale
