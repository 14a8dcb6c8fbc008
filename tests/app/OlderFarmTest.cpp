// The farm scene with the older panels: once it was opened, every way to the farm leads there.

#include "analytics/MobileAnalyticsService.h"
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

    const auto followLink = [] { MobileAnalyticsService::instance()->dynamicLinkReceivedAction.Raise(); };
    for (const std::function<void()>& way : {std::function<void()>(GoBackToFarm), std::function<void()>(followLink)}) {
        World::Get().LoadScene("Seeding_minigame");
        host.UntilScene("Seeding_minigame");
        way();
        host.UntilScene("OlderFarm");
    }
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
