// Mystery boxes: choosing, paying, opening.

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "mining/MiningTest.h"
#include "mining/mysterybox/MysteryboxPanel.h"

namespace harvale {
namespace {

class MysteryBoxTest : public MiningTest {
protected:
    void OpenBoxes() {
        host.Tap("/GameScene/PlayerFarm/Buildings/Houses/Mystery Box");
        host.UntilText("MysteryBoxItem{0}.levelText", "Level 1 Box");
        host.Advance(1s);
    }
    void Answer(const std::string& boxes) {
        host.server.Answer("*/mystery_box_config", R"({"mysBoxData":[)" + boxes + "]}");
    }
};

TEST_F(MysteryBoxTest, ABoxIsPaidOpenedAndCounted) {
    host.SetBalance("hvx", 4);
    host.SetBalance("milk", 13);
    OpenBoxes();
    EXPECT_EQ(host.Text("MysteryBoxItem{0}.limitCountText"), "420 LEFT");
    host.Tap("MysteryBoxItem{0}");
    EXPECT_EQ(host.Text("SelectExtractPanel.getforText_insuff"), "GET FOR 4 HVXs") << "the first price";
    EXPECT_FALSE(host.IsVisible("SelectExtractPanel.getBtn")) << "exactly enough is too little";
    host.SetBalance("hvx", 5);
    host.UntilVisible("SelectExtractPanel.getBtn");
    host.Tap("MysteryboxExtractPrefab{2}");
    EXPECT_EQ(host.Text("SelectExtractPanel.getforText"), "GET FOR 12 Milks");

    host.server.Hold("*/mystery_box_result");
    host.Tap("SelectExtractPanel.getBtn");
    host.Tap("SelectExtractPanel.getBtn");
    host.UntilBalance("milk", 1);
    host.Advance(1500ms);
    EXPECT_TRUE(host.IsVisible("SelectExtractPanel.getBtn")) << "he has paid";
    host.Release("*/mystery_box_result");
    host.UntilGone("MiningPanelUi.closeBtn");
    EXPECT_EQ(Requests("mystery_box_result"), 1);
    host.UntilVisible("BoxOpeningPanel.closeBtn");
    host.Advance(2s);
    host.Tap("BoxOpeningPanel.closeBtn");
    host.UntilVisible("MiningPanelUi.closeBtn");
    host.UntilText("MysteryBoxItem{0}.limitCountText", "419 LEFT");
    host.UntilBalance("milk", 1);
}

TEST_F(MysteryBoxTest, BoxesThatDidNotComeAreOfferedAgain) {
    host.server.Fail("*/mystery_box_config", 500, 0);
    host.Tap("/GameScene/PlayerFarm/Buildings/Houses/Mystery Box");
    host.UntilVisible("MysteryboxPanel.networkError");
    host.Advance(1s);
    host.server.ClearFaults();
    host.Tap("MysteryboxPanel.networkError/RetryBtn");
    host.UntilVisible("MysteryBoxItem{0}");
    EXPECT_FALSE(host.IsVisible("MysteryboxPanel.networkError"));
}

TEST_F(MysteryBoxTest, OddBoxesShowWhatThereIs) {
    Answer(R"({"id":1,"enabled":0,"level":1,"total_limit":4,"extracts":{"hvx":1}},
              {"id":2,"enabled":1,"level":7,"total_limit":0,"extracts":{"egg":1}},
              {"id":3,"enabled":1,"level":3,"total_limit":4,"extracts":{"unheardof":1,"egg":0}},
              {"id":4,"enabled":1,"level":3,"total_limit":4,"extracts":{}})");
    OpenPanel();
    host.Tap("text:Mystery box");
    host.UntilText("MysteryBoxItem{0}.levelText", "Level 7 Box");
    EXPECT_EQ(host.Text("MysteryBoxItem{0}.limitCountText"), "0 LEFT");
    EXPECT_FALSE(host.IsEnabled("MysteryBoxItem{0}"));
    host.Tap("MysteryBoxItem{1}");
    EXPECT_EQ(host.Text("SelectExtractPanel.getforText"), "GET FOR 0 Eggs");
}

TEST_F(MysteryBoxTest, WhoHasGoneOnReadsWhatHisBoxHad) {
    host.SetBalance("egg", 21);
    OpenBoxes();
    host.Tap("MysteryBoxItem{0}");
    host.server.Hold("*/mystery_box_result");
    host.Tap("SelectExtractPanel.getBtn");
    ClosePanel();
    PanelRegistry::Open(PanelNames::BARN);
    host.Advance(1s);
    host.Release("*/mystery_box_result");
    host.UntilVisible(host.toast);
    EXPECT_EQ(host.Toast().find("Your mystery box had "), 0U);
    EXPECT_TRUE(PanelRegistry::IsOpen(PanelNames::BARN));
    EXPECT_FALSE(host.IsVisible("BoxOpeningPanel.closeBtn")) << "the chest would stand behind it";
}

TEST_F(MysteryBoxTest, WithoutAnAnswerTheCounterTellsWhetherHeHasPaid) {
    host.SetBalance("egg", 41);
    OpenBoxes();
    host.Tap("MysteryBoxItem{0}");
    host.server.DropReply("*/mystery_box_result");
    host.Tap("SelectExtractPanel.getBtn");
    host.UntilText("MysteryBoxItem{0}.limitCountText", "419 LEFT");
    host.UntilToast("No answer came. If your box was opened, its reward is in your barn.");
}

TEST_F(MysteryBoxTest, ThePaneGoesWithItsBoxes) {
    host.SetBalance("egg", 41);
    OpenBoxes();
    host.Tap("MysteryBoxItem{0}");
    host.server.DropReply("*/mystery_box_result");
    host.server.Fail("*/mystery_box_config", 500, 0);
    host.Tap("SelectExtractPanel.getBtn");
    host.UntilVisible("MysteryboxPanel.networkError");
    EXPECT_FALSE(host.IsVisible("SelectExtractPanel.getforText"));
    host.server.ClearFaults();
    host.Tap("MysteryboxPanel.networkError/RetryBtn");
    host.UntilText("MysteryBoxItem{0}.limitCountText", "419 LEFT");
}

TEST_F(MysteryBoxTest, ARefusalTellsWhy) {
    OpenBoxes();
    host.Tap("MysteryBoxItem{0}");
    host.server.Refuse("*/mystery_box_result", "The box is stuck.");
    host.Tap("SelectExtractPanel.getBtn");
    host.UntilToast("The box is stuck.");
    host.Advance(1s);
    EXPECT_TRUE(host.IsVisible("MiningPanelUi.closeBtn"));
    EXPECT_TRUE(host.IsEnabled("SelectExtractPanel.getBtn"));
}

}  // namespace
}  // namespace harvale
