#pragma once
/// The player's farm with its superhero house: six heroes, an egg on its way and one that can hatch.

#include <thread>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"
#include "superhero/house/ShHouse.h"
#include "superhero/house/ShHouseManager.h"

namespace harvale {

using localserver::Fault;

inline const std::string toast = "PopupPanel.notificationDialogueMsg";

class SuperheroTest : public testing::Test {
protected:
    SuperheroTest() {
        host.SetSetting("ShHouseOnBoarding", 1);
        // What was bought lately would be celebrated in the middle of a test.
        host.server.AddFault({.path = "api/v2/peatio/market/trades",
                              .kind = Fault::Kind::Body,
                              .times = 0,
                              .status = 200,
                              .body = "[]"});
    }
    void OpenPanel(const std::string& tab = "shAllBtn") {
        PanelRegistry::Open(PanelNames::SUPERHERO_HOUSE);
        host.Advance(600ms);
        if (tab != "shAllBtn") host.Tap("ShHouseUi." + tab);
        host.Advance(200ms);
    }
    int Sent(const std::string& request) {
        int count = 0;
        for (const auto& sent : host.server.Requests()) count += (sent.verb + " " + sent.path).ends_with(request);
        return count;
    }
    /// New balances come by a stream, in real time.
    void SetBalance(const std::string& assetId, double balance) {
        host.server.SetBalance(assetId, balance);
        const auto isThere = [&] { return AllAssetsData::instance()->GetAvailableBal(assetId) == balance; };
        for (int i = 0; i < 500 && !isThere(); ++i) {
            std::this_thread::sleep_for(10ms);
            host.Frames(1);
        }
        ASSERT_TRUE(isThere()) << assetId;
    }

    TestHost host{{.hasSession = true}};
};

}  // namespace harvale
