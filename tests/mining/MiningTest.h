#pragma once
/// The player's farm with the mining panel.

#include <thread>

#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"

namespace harvale {

class MiningTest : public testing::Test {
protected:
    MiningTest() : host({.hasSession = true}) {
        host.GoToFarm();
        host.Advance(1s);
    }

    void OpenPanel() {
        host.Tap("/GameScene/PlayerFarm/Buildings/Houses/Token Machine");
        host.Advance(1s);
    }
    void ClosePanel() {
        host.Tap("MiningPanelUi.closeBtn");
        host.Advance(1s);
    }
    /// Time goes by, on the server too, while the player is away.
    void Pass(std::chrono::seconds time) {
        host.server.StepTime(time);
        host.Do({{"do", "pause"}, {"seconds", double(time.count())}});
    }
    static double Balance(const std::string& assetId) { return AllAssetsData::instance()->GetAvailableBal(assetId); }
    /// New balances come by a stream, in real time.
    void UntilBalance(const std::string& assetId, double balance) {
        for (int i = 0; i < 300 && std::abs(Balance(assetId) - balance) > 1e-6; ++i) {
            std::this_thread::sleep_for(10ms);
            host.Frames(1);
        }
        EXPECT_NEAR(Balance(assetId), balance, 1e-6) << assetId;
    }

    TestHost host;
};

}  // namespace harvale
