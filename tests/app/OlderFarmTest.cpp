// The farm with its older panels, for whoever starts the game with it.

#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "minigames/hub/WayToFarm.h"

namespace harvale {
namespace {

TEST(OlderFarm, IsWhereAllWaysLeadOnceItWasAskedFor) {
    TestHost host{{.hasSession = true}};
    World::Get().LoadScene("OlderFarm");
    host.UntilScene("OlderFarm");
    host.UntilScene("SignIn");
    host.UntilScene("OlderFarm");
    host.UntilGone("LoadGameData.bgImage");

    World::Get().LoadScene("Seeding_minigame");
    host.UntilScene("Seeding_minigame");
    GoBackToFarm();
    host.UntilScene("OlderFarm");
}

TEST(OlderFarm, HasAButtonForEachOlderPanel) {
    TestHost host{{.hasSession = true, .scene = "OlderFarm"}};
    host.GoToFarm();
    host.Advance(2s);
    host.Tap("/GameScene/Interface/Corner/OlderPanels/HouseInfoButton");
    host.UntilVisible("HousePopupPanel.holder");
}

}  // namespace
}  // namespace harvale
