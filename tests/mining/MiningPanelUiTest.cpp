// The mining panel: from what the barn holds to collected HVX.

#include "mining/panel/MiningPanelUi.h"

#include "mining/MiningTest.h"

namespace harvale {
namespace {

class MiningPanelUiTest : public MiningTest {};

TEST_F(MiningPanelUiTest, EggsBecomeHvx) {
    const double eggs = Balance("egg"), hvx = Balance("hvx");
    OpenPanel();
    host.Tap("text:Egg");
    EXPECT_EQ(host.Text("MiningPanelUi.samc_mineBtnTxt"), "Create HVX");
    host.Tap("text:+10");
    EXPECT_EQ(host.Text("MiningPanelUi.samc_mineBtnTxt"), "create now for 0.667 hvx");
    host.Tap("text:+10");
    host.Tap("MiningPanelUi.samc_mineBtn");
    host.UntilText("PopupPanel.notificationDialogueMsg", "Mining Started");
    host.UntilVisible("MiningPanelUi.activeMineableList[2].timeTxt");
    EXPECT_EQ(host.Text("MiningPanelUi.activeMineableList[2].timeTxt"), "15h");
    UntilBalance("egg", eggs - 20);

    ClosePanel();
    Pass(15h);
    OpenPanel();
    host.Tap("text:Active minings");
    host.Tap("MiningPanelUi.activeMineableList[2].collectBtn");
    host.UntilText("PopupPanel.notificationDialogueMsg", "Collected 1.3333 HVX");
    UntilBalance("hvx", hvx + 1.3333);
}

}  // namespace
}  // namespace harvale
