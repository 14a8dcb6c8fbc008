// Producers fill, are collected, and get more units.

#include "production/producers/StorageStructure.h"

#include "engine/world/Animator.h"
#include "farm/placing/AssetOptionsUi.h"
#include "production/ProducersTest.h"
#include "session/Deeds.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

const std::string toast = "PopupPanel.notificationDialogueMsg";
constexpr const char* collecting = "POST */collect_asset";

TEST_F(ProducersTest, AFullWellIsTappedAndTheFarmerBringsTheWaterToTheBarn) {
    std::vector<std::string> deeds;
    onDeed->Add([&](const DoneDeed& deed) { deeds.push_back(deed.where.id + ": " + deed.assetId); });
    const Ref<StorageStructure> well = Find("well");
    const double water = host.server.Balance("water"), power = host.server.Balance("pow");
    const int amount = well->GetCollectedAmount();
    ASSERT_EQ(amount, 180) << "20 an hour, for 9 hours";

    Tap(Placed("well"));
    EXPECT_EQ(host.Text("ExtractPanelOnAsset.waterAvailableCount"), "180/240");
    EXPECT_EQ(host.Text("ExtractPanelOnAsset.requiredAssetBalTxt"), "9");
    host.Advance(1s);
    host.Tap("ExtractPanelOnAsset.collect");
    ASSERT_TRUE(well->IsCollectingResources());
    UntilCollected(well);

    EXPECT_EQ(host.server.Balance("water"), water + amount);
    EXPECT_EQ(host.server.Balance("pow"), power - 9);
    EXPECT_THAT(deeds, ElementsAre("well: water"));
    EXPECT_THAT(host.server.Requests().back().body, HasSubstr("storageId=2")) << "the rule's number";
    EXPECT_EQ(well->GetCollectedAmount(), 0);
    host.Advance(500ms);
    EXPECT_FALSE(AssetOptionsUi::instance()->isOpened) << "the menu has done its duty";
    Frame(3600);
    EXPECT_EQ(well->GetCollectedAmount(), 20) << "it fills again";
}

}  // namespace
}  // namespace harvale
