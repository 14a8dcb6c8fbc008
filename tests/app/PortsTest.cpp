// What the lower folders ask of features above them, and nobody answers yet. A feature that plugs itself in takes its
// names out of this list. At its end only the full screen stays: a test has no window.

#include "core/ports/Port.h"

#include <gmock/gmock.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

TEST(Ports, WaitForTheFeaturesThatAreNotThereYet) {
    TestHost host{{.hasSession = true}};
    host.UntilScene("GameScene");
    host.Advance(3s);
    EXPECT_THAT(
        PortBase::Unanswered(),
        testing::UnorderedElementsAre(
            "isTutorialRunning", "mayTouchInTutorial", "endTutorialStep", "startIntro", "superheroHouseLevel",
            "canDowngradeHouse", "runningBreedings", "superhero house: addUnit", "superhero house: takeUnitBack",
            "openSharedJob", "startWeeds", "checkForAppUpdate", "openAccount", "openTwoFactorSetup",
            "addFarmNotification", "addFarmActionNotification", "removeFarmNotification", "toggleFullScreen"));
}

}  // namespace
}  // namespace harvale
