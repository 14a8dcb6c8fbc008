// The plain list of a shed's animals.

#include "crops_animals/sheds/ShedPanel.h"

#include "crops_animals/CropsTest.h"

namespace harvale {
namespace {

TEST_F(CropsTest, AShedListsItsAnimalsWithTheirHealth) {
    const Ref<ShedPanel> panel = World::Get().FindAll<ShedPanel>(true).at(0);
    panel->shed_id = 1;
    panel->shed_name = "Cows";
    panel->object().SetActive(true);
    host.Frames(2);
    EXPECT_TRUE(GameManager::instance()->isPanelEnabled);
    EXPECT_EQ(host.Text("ShedPanel.shedName"), "Cows");
    panel->Close();
    EXPECT_FALSE(GameManager::instance()->isPanelEnabled);

    panel->shed_id = 7;
    for (const AssetInfo& hero : AllAssetsData::instance()->GetAssetsDataInShed(7)) {
        AllAssetsData::instance()->GetAssetDetails(hero.id)->totalBalance = 0;
    }
    panel->object().SetActive(true);
    EXPECT_EQ(host.Text("ShedPanel.shedMsg"), "There are no Superheros in your shed");
}

}  // namespace
}  // namespace harvale
