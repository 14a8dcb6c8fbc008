#pragma once
/// The player's farm with its superhero house: six heroes, an egg on its way and one that can hatch.

#include <fmt/format.h>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"
#include "superhero/house/ShHouse.h"
#include "superhero/house/ShHouseManager.h"

namespace harvale {

using localserver::Fault;

class SuperheroTest : public testing::Test {
protected:
    explicit SuperheroTest(const std::string& scene = "GameScene") : host({.hasSession = true, .scene = scene}) {
        // Hides earlier purchases: a popup would congratulate the player on them in the middle of a test.
        host.server.AddFault(
            {.path = "api/v2/peatio/market/trades", .kind = Fault::Kind::Body, .times = 0, .body = "[]"});
    }
    void OpenPanel(const std::string& tab = "shAllBtn") {
        PanelRegistry::Open(PanelNames::SUPERHERO_HOUSE);
        host.Advance(600ms);
        if (tab != "shAllBtn") host.Tap("ShHouseUi." + tab);
        host.Advance(200ms);
    }
    /// Everything that a request could change.
    static std::string State() {
        std::string state = ShHouse::isPowerOn ? "on" : "off";
        for (const ShRoom& room : ShHouse::GetShRooms()) state += " " + room.maleSh + "+" + room.femaleSh;
        for (const Breedings& egg : ShHouseManager::instance()->GetBreedings()) {
            state += fmt::format(" {}{}{}", egg.maleAsset, egg.daysLeft, egg.endedAt.empty() ? "" : "!");
        }
        return state;
    }
    /// Runs `action` twice: the server refuses its request, then doesn't answer. Each time the player is told so, and
    /// nothing changes.
    void FailsWithoutHarm(const std::string& request, const std::function<void()>& action) {
        const std::string before = State();
        host.server.Refuse(request, "Not now.");
        host.server.Drop(request);
        for (const std::string news : {"Not now.", "The house did not answer."}) {
            action();
            host.Advance(1s);
            EXPECT_EQ(host.Toast().substr(0, news.size()), news);
            EXPECT_FALSE(host.IsVisible("ShRoomsTab.loaderUi"));
            EXPECT_EQ(State(), before);
        }
    }
    /// Runs `action`. Before the server answers, the player taps again and closes the panel. The request must be sent
    /// only once, its result shown as a toast, and no panel opened.
    void IsDoneOnce(const std::string& request, const std::string& button, const std::string& news,
                    const std::function<void()>& action) {
        const std::string before = State();
        host.server.Hold(request);
        action();
        host.UntilHeld(request);
        host.TapError(button);  // a second tap, if the button can still be tapped
        for (int layer = 0; layer < 2 && PanelRegistry::IsAnyOpen(); ++layer) {
            host.Key("Escape");
            host.Advance(400ms);
        }
        EXPECT_FALSE(PanelRegistry::IsAnyOpen()) << "nobody has to wait for a slow server";
        host.Release(request);
        host.UntilToast(news);
        host.Advance(400ms);
        EXPECT_EQ(host.server.CountRequests(request), 1);
        EXPECT_NE(State(), before);
        EXPECT_FALSE(PanelRegistry::IsAnyOpen());
    }

    TestHost host;
};

}  // namespace harvale
