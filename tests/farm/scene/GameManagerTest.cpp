// The hub opens panels by their codes and keeps desktop controls out of their way.

#include "farm/scene/GameManager.h"

#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Lobby.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/Tutorial.h"
#include "host/TestHost.h"

namespace harvale {
namespace {

/// Stands for the shop, which a feature above the farm brings.
class ShopPanelUi : public Component {
    HARVALE_COMPONENT(ShopPanelUi)
public:
    bool isOpened = false;

protected:
    void OnCreate() override {
        PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; },
                                   .close = [this] { isOpened = false; },
                                   .codes = {{BillboardPanelCodeConst::SHOP, [this] { isOpened = true; }}}});
    }
};
HARVALE_DEFINE_COMPONENT(ShopPanelUi, Component)

class GameManagerTest : public testing::Test {
protected:
    GameManagerTest() : host({.hasSession = true}) {
        host.GoToFarm();
        shop = GameObject::Create("Shop")->AddComponent<ShopPanelUi>();
    }
    TestHost host;
    Ref<ShopPanelUi> shop;
};

TEST_F(GameManagerTest, CodesOfBannersOpenPanelsAndOneCallClosesWhatIsOpen) {
    const Ref<GameManager> hub = GameManager::instance();
    int menusClosed = 0;
    hub->onPanelsClosed.Add([&] { ++menusClosed; });
    for (const char* nothing : {"", "SHOP", "garden"}) hub->OpenPanel(nothing);
    EXPECT_TRUE(GameManager::IsNoPanelOpen());
    hub->OpenPanel("shop");
    EXPECT_TRUE(shop->isOpened);
    EXPECT_FALSE(GameManager::IsNoPanelOpen());
    hub->CloseIfAnyPanelOpened();
    EXPECT_FALSE(shop->isOpened);
    EXPECT_EQ(menusClosed, 1);
}

TEST_F(GameManagerTest, TheFullScreenButtonLeavesTheScreenToPanelsTutorialAndLobby) {
    const std::string button = "FullScreen";
    const auto isShown = [&] {
        host.Frames(1);
        return host.IsVisible(button);
    };
    EXPECT_TRUE(isShown());
    shop->isOpened = true;
    EXPECT_FALSE(isShown());
    shop->isOpened = false;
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
