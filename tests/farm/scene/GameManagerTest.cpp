// `GameManager` opens panels by their codes, and hides the full-screen button while it would be in the way.

#include "farm/scene/GameManager.h"

#include "core/PanelRegistry.h"
#include "core/ports/Lobby.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/Tutorial.h"
#include "host/TestHost.h"

namespace harvale {
namespace {

/// A test panel, in place of those that other features add.
class GreenhousePanel : public Component {
    HARVALE_COMPONENT(GreenhousePanel)
public:
    bool isOpened = false;

protected:
    void OnCreate() override {
        PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; },
                                   .close = [this] { isOpened = false; },
                                   .codes = {{"greenhouse", [this] { isOpened = true; }}}});
    }
};
HARVALE_DEFINE_COMPONENT(GreenhousePanel, Component)

class GameManagerTest : public testing::Test {
protected:
    GameManagerTest() : host({.hasSession = true}) {
        host.GoToFarm();
        panel = GameObject::Create("Panel")->AddComponent<GreenhousePanel>();
    }
    TestHost host;
    Ref<GreenhousePanel> panel;
};

TEST_F(GameManagerTest, CodesOfBannersOpenPanelsAndOneCallClosesWhatIsOpen) {
    const Ref<GameManager> hub = GameManager::instance();
    int menusClosed = 0;
    hub->onPanelsClosed.Add([&] { ++menusClosed; });
    for (const char* nothing : {"", "GREENHOUSE", "garden"}) hub->OpenPanel(nothing);
    EXPECT_TRUE(GameManager::IsNoPanelOpen());
    hub->OpenPanel("greenhouse");
    EXPECT_TRUE(panel->isOpened);
    EXPECT_FALSE(GameManager::IsNoPanelOpen());
    hub->CloseIfAnyPanelOpened();
    EXPECT_FALSE(panel->isOpened);
    EXPECT_EQ(menusClosed, 1);
}

TEST_F(GameManagerTest, TheFullScreenButtonLeavesTheScreenToPanelsTutorialAndLobby) {
    const std::string button = "FullScreen";
    const auto isShown = [&] {
        host.Frames(1);
        return host.IsVisible(button);
    };
    EXPECT_TRUE(isShown());
    panel->isOpened = true;
    EXPECT_FALSE(isShown());
    panel->isOpened = false;
    EXPECT_TRUE(isShown());
    lobbyPort.isInLobby = [] { return true; };
    EXPECT_FALSE(isShown());
    lobbyPort.isInLobby = [] { return false; };
    tutorialPort.isTutorialRunning = [] { return true; };
    EXPECT_FALSE(isShown());
    tutorialPort.isTutorialRunning = [] { return false; };
    shownFarm = FarmType::COPLAYER_FARM;
    EXPECT_FALSE(isShown()) << "on a visited farm it never comes back";
}

}  // namespace
}  // namespace harvale
