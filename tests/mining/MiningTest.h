#pragma once
/// The player's farm with the mining panel.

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

    TestHost host;
};

}  // namespace harvale
