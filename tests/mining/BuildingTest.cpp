// The token machine and the hut beside it show that minings are running; the biome opens the page where biomes are
// mined.

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "mining/MiningTest.h"
#include "mining/building/HVXBuildingAnimations.h"

namespace harvale {
namespace {

class BuildingTest : public MiningTest {};

TEST_F(BuildingTest, ShowsTheWorkThatWasReportedLast) {
    const Ref<GameObject> mine = World::Get().FindObject("GameScene/PlayerFarm/Buildings/Houses/Mine");
    const Ref<HVXBuildingAnimations> building = mine->GetComponent<HVXBuildingAnimations>();
    const Ref<Timeline> timeline = mine->GetComponent<Timeline>();
    EXPECT_TRUE(timeline->IsPlaying());
    EXPECT_EQ(timeline->Asset(), "miningTokens") << "eggs become HVX, and the miner is free";

    building->HandleBuildingAnimationForAssetMining(true, "Asset");
    EXPECT_EQ(timeline->Asset(), "miningAssets");
    const Ref<GameObject> cart = mine->FindDescendant("cart");
    const float atRest = cart->transform.LocalPosition().z;
    host.Advance(1500ms);
    const float onItsWay = cart->transform.LocalPosition().z;
    EXPECT_NE(onItsWay, atRest);
    building->HandleBuildingAnimationForAssetMining(true, "Asset");
    host.Frames(1);
    EXPECT_NEAR(cart->transform.LocalPosition().z, onItsWay, 0.05) << "the same report doesn't begin anew";

    building->HandleBuildingAnimationForAssetMining(true, "HVX");
    building->HandleBuildingAnimationForAssetMining(false, "HVX");
    EXPECT_TRUE(timeline->IsPlaying());
    EXPECT_EQ(timeline->Asset(), "miningAssets") << "the miner is still away";
    building->HandleBuildingAnimationForAssetMining(false, "Asset");
    EXPECT_FALSE(timeline->IsPlaying());
}

TEST_F(BuildingTest, TheMinerComesHomeWhileThePanelIsOpen) {
    host.server.Answer("*/avatar_status",
                       fmt::format(R"({{"status":"active","endAt":"{}"}})",
                                   HV_Timer::instance()->GetCurrentTime().AddHours(2).Text(date_form::server)),
                       0);
    host.server.ForgetRequests();
    ComeBack();
    const Ref<GameObject> mine = World::Get().FindObject("GameScene/PlayerFarm/Buildings/Houses/Mine");
    EXPECT_EQ(mine->GetComponent<Timeline>()->Asset(), "miningAssets") << "he is at work since the farm has begun";

    OpenPanel();
    host.Tap("text:Active minings");
    host.Tap(CardOf<ActiveMineCard>("Apple Tree") + ".playBtn");
    host.Advance(1s);
    EXPECT_FALSE(host.IsVisible("StagePopups.playMineBtn"));
    host.server.ClearFaults();
    host.Advance(31s);
    EXPECT_EQ(Requests("avatar_status"), 1) << "his time isn't over";
    host.Pass(2h);
    host.UntilVisible("StagePopups.playMineBtn");
}

TEST_F(BuildingTest, TheBiomeLeadsToItsMining) {
    PanelRegistry::Open(PanelNames::BIOME);
    host.Advance(1s);
    host.Tap("BiomePanelUI.mineBtn");
    host.Advance(1s);
    EXPECT_EQ(ShownNames<AssetMineCard>().size(), 1U);
}

TEST(PausedMining, LeavesTheOtherPagesAtWork) {
    TestHost host{{.hasSession = true}};
    host.server.Answer("*/feature_status", R"({"feature":[
                              {"featureId":"hvx_m_v1","webgl":true,"web":true},
                              {"featureId":"hvx_m_v2","webgl":false,"web":false},
                              {"featureId":"sh_mint","webgl":true,"web":true},
                              {"featureId":"asset_mining","webgl":true,"web":true}]})",
                       0);
    host.GoToFarm();
    MiningPanelUi::instance()->OpenHvxMining();
    host.Advance(1s);
    EXPECT_TRUE(host.IsVisible("MiningPanelUi.miningMaintenanceHolder"));
    EXPECT_FALSE(host.IsVisible("MiningPanelUi.filterBtn"));
    host.Tap("text:Asset mining");
    host.Advance(1s);
    EXPECT_FALSE(host.IsVisible("MiningPanelUi.miningMaintenanceHolder"));
    EXPECT_TRUE(host.IsVisible("MiningPanelUi.filterBtn"));
    EXPECT_TRUE(host.IsVisible("AssetMineCard{0}"));
}

}  // namespace
}  // namespace harvale
