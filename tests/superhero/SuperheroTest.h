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
        // What was bought lately would be celebrated in the middle of a test.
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
    /// The server refuses the request that `deed` sends, and then gives no answer: each time the player is told, and
    /// everything stays as the server has it.
    void FailsWithoutHarm(const std::string& request, const std::function<void()>& deed) {
        const std::string before = State();
        host.server.Refuse(request, "Not now.");
        host.server.Drop(request);
        for (const std::string news : {"Not now.", "The house did not answer."}) {
            deed();
            host.Advance(1s);
            EXPECT_EQ(host.Toast().substr(0, news.size()), news);
            EXPECT_FALSE(host.IsVisible("ShRoomsTab.loaderUi"));
            EXPECT_EQ(State(), before);
        }
    }
    /// While the server thinks, the player taps again and leaves the panel: it is done once, he is told, and nothing
    /// opens.
    void IsDoneOnce(const std::string& request, const std::string& button, const std::string& news,
                    const std::function<void()>& deed) {
        const std::string before = State();
        host.server.Hold(request);
        deed();
        host.UntilHeld(request);
        host.TapError(button);  // where it still can be tapped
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
