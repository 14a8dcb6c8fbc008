#include "core/ShowMessage.h"

#include "core/CopyToClipboard.h"
#include "core/CoreTest.h"
#include "core/PopupPanel.h"
#include "engine/ui/Clipboard.h"

namespace harvale {
namespace {

struct ShowMessageTest : CoreTest {
    Ref<GameObject> strip;

    void MakeStrip() { strip = MakeView("core/MessageStrip"); }
    bool IsShown() const { return strip->FindDescendant("MessageHolder")->IsActive(); }
    std::string Words() const { return TextOf(strip, "MessageText"); }
};

TEST_F(ShowMessageTest, ALaterMessageTakesTheEarlierOnesPlace) {
    MakeStrip();
    ShowMessage::instance()->SetMessage("Farm not found");
    Advance(2);
    ShowMessage::instance()->SetMessage("Welcome");
    Advance(5.2);
    EXPECT_TRUE(IsShown());
    EXPECT_EQ(Words(), "Welcome");
    Advance(0.1);
    EXPECT_FALSE(IsShown());
    ShowMessage::instance()->SetMessage(std::string(50, 'W') + " " + std::string(50, 'W'), 1);
    Frame();
    EXPECT_LT(strip->FindDescendant("MessageHolder")->rect()->Width(), 1920) << "long texts stay on the screen";
    Advance(1.3);
    EXPECT_FALSE(IsShown());
}

TEST_F(ShowMessageTest, WithoutAStripNothingShowsAndNothingFails) {
    ShowMessage::instance()->SetMessage("Nobody reads this");
    Advance(0.1);
    EXPECT_EQ(ShowMessage::instance()->object().name(), "ShowMessage");
}

TEST_F(ShowMessageTest, CopyingIsConfirmed) {
    MakeStrip();
    CopyToClipboard::CopyText("TQ5NMqJ", false);
    EXPECT_EQ(Clipboard::Read(), "TQ5NMqJ");
    EXPECT_EQ(Words(), "Copied to clipboard") << "without a popup service";

    const Ref<GameObject> popups = MakeView("core/PopupPanel");
    ShowMessage::instance()->SetMessage("Before");
    CopyToClipboard::CopyText("second", false);
    EXPECT_EQ(TextOf(popups, "Toast"), "Copied to clipboard");
    EXPECT_EQ(Words(), "Before");
    CopyToClipboard::CopyText("third", true);
    EXPECT_EQ(Words(), "Copied to clipboard");
}

}  // namespace
}  // namespace harvale
