#include "crops_animals/older/CropSeedingPanel.h"

#include "crops_animals/CropsTest.h"

namespace harvale {
namespace {

const std::string corn = "CropSeedingPanel.cornSeedBtn", badge = "CropSeedingPanel.selectedSeed";

class CropSeedingPanelTest : public CropsTest {
protected:
    CropSeedingPanelTest() : CropsTest("OlderFarm") {}
    const Ref<Crop> field = Find("scl", State::Empty);
};

TEST_F(CropSeedingPanelTest, ChosenSeedsAreSownAndStayInTheHand) {
    Tap(field->GetComponent<DragRotHandler>());
    host.UntilVisible(corn);
    EXPECT_EQ(host.Text(corn + "/Count"), "x 120");
    EXPECT_FALSE(host.IsVisible("CropSeedingPanel.cornSeedTBtn"));
    host.Advance(1s);
    host.Tap(corn);
    EXPECT_EQ(field->GetState(), State::Sowing);
    host.UntilGone(corn);
    EXPECT_EQ(host.Text(badge + "/Label"), "Corn Seeds");
    Until(field, State::Dry);
    EXPECT_EQ(CountRequests("POST", "crop_seeding"), 1);

    host.Tap(badge + "/CloseButton");
    EXPECT_FALSE(host.IsVisible(badge));
    EXPECT_FALSE(CropSeedingPanel::instance()->onSeedingMode);
}

TEST_F(CropSeedingPanelTest, WhoHasNoneIsTold) {
    AllAssetsData::instance()->updateAssetBalance("cos", 0, 0);
    Tap(field->GetComponent<DragRotHandler>());
    host.UntilVisible(corn);
    host.Advance(1s);
    host.Tap(corn);
    host.UntilText("PopupPanel.popupMessage", "Oops, there are no seeds available for growing crops");
}

TEST_F(CropSeedingPanelTest, APressBesideTheCardClosesIt) {
    Tap(field->GetComponent<DragRotHandler>());
    host.UntilVisible(corn);
    host.TapAt(0.1, 0.55);
    host.UntilGone(corn);
    EXPECT_EQ(field->GetState(), State::Empty);
}

}  // namespace
}  // namespace harvale
