// Settings, and the films that explain the game.

#include "core/AudioManager.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Notices.h"
#include "host/TestHost.h"
#include "lobby/settings/GameSettingsUi.h"
#include "superhero/house/ShHouse.h"

namespace harvale {
namespace {

void OpenOn(TestHost& host, std::string_view panel) {
    host.GoToFarm();
    host.Advance(2s);
    PanelRegistry::Open(panel);
    host.Advance(1s);
}

TEST(Settings, SwitchesShowWhatIsStored) {
    TestHost host{{.platform = PlatformKind::Android, .hasSession = true}};
    OpenOn(host, PanelNames::SETTINGS);
    EXPECT_TRUE(host.Text("GameSettingsUi.hvTimeTxt").starts_with("Wednesday, May 01, 2024 \n10:00:"));
    const auto turn = [&](const std::string& toggle) {
        host.Tap("GameSettingsUi." + toggle);
        host.Advance(1s);
        return host.Read("GameSettingsUi." + toggle + "/OnIcon")["visible"].AsBool();
    };
    EXPECT_FALSE(turn("soundToggle"));
    EXPECT_TRUE(AudioManager::instance()->isMuted());
    EXPECT_FALSE(turn("musicToggle"));
    EXPECT_TRUE(AudioManager::instance()->isBGMMuted());
    EXPECT_FALSE(turn("hapticFeedbackToggle"));
    EXPECT_EQ(host.Setting(StoredSettingsConst::IS_HAPTIC_FEEDBACK_MUTED).AsInteger(), 1);
    EXPECT_TRUE(turn("hapticFeedbackToggle"));
    EXPECT_EQ(host.Setting(StoredSettingsConst::IS_HAPTIC_FEEDBACK_MUTED).AsInteger(), 0);
    EXPECT_FALSE(turn("priceAlertsToggle")) << "on until the player switches them off";
    EXPECT_FALSE(noticesPort.arePriceAlertsOn());

    const bool wasOn = ShHouse::isPowerOn;
    host.server.Fail("POST api/v1/game/player/settings");
    turn("shAbilitiesToggle");
    EXPECT_EQ(ShHouse::isPowerOn, wasOn);
    const Ref<ToggleSwitch> powers =
        GameSettingsUi::instance()->object().FindDescendant("ShAbilitiesToggle")->GetComponent<ToggleSwitch>();
    EXPECT_EQ(powers->isOn, wasOn);
}

TEST(Settings, ARefusedSignOutKeepsTheSession) {
    TestHost host{{.hasSession = true}};
    OpenOn(host, PanelNames::SETTINGS);
    host.server.Fail("api/v1/game/auth/logout");
    host.Tap("GameSettingsUi.logoutInitiatorButton");
    host.Advance(1s);
    EXPECT_EQ(host.Scene(), "GameScene");
    EXPECT_NE(host.Setting("token").AsText(), "");
    EXPECT_TRUE(host.IsEnabled("GameSettingsUi.closeBtn"));
    host.server.Hold("*/logout");
    host.Tap("GameSettingsUi.logoutInitiatorButton");
    host.Advance(500ms);
    EXPECT_FALSE(host.IsEnabled("GameSettingsUi.closeBtn"));
    host.server.Release("*/logout");
    host.UntilScene("SignIn");
    EXPECT_EQ(host.Setting("token").AsText(), "");
}

TEST(HowToPlay, FilmsOpenInTheBrowser) {
    TestHost host{{.hasSession = true}};
    OpenOn(host, PanelNames::HOW_TO_PLAY);
    host.Outside();
    host.Tap("text:Your first harvest");
    EXPECT_NE(host.Outside().ToJson().find("pages/video-harvest"), std::string::npos);
}

}  // namespace
}  // namespace harvale
