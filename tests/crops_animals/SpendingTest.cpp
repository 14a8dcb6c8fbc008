// Whether the player has enough of an asset to spend.

#include "crops_animals/Spending.h"

#include "crops_animals/CropsTest.h"

namespace harvale {
namespace {

using SpendingTest = CropsTest;

/// In floating point, 3 * 1.1 is a little more than 3.3: a player with exactly 3.3 would be refused.
TEST_F(SpendingTest, ExactlyEnoughIsEnough) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const int reserved : {0, 35}) {  // cents, as all amounts here
        AvatarTask::instance()->tasks = {{.requiredEssentialsForTask = {{"pow", Decimal(reserved / 100.0)}}}};
        for (const int price : {5, 10, 55, 110, 120, 220}) {
            for (int count = 1; count <= 12; ++count) {
                SCOPED_TRACE(fmt::format("{} times {}, {} reserved", count, price, reserved));
                const Decimal sum = Decimal(price / 100.0) * count;
                const auto own = [&](int cents) { catalogue->updateAssetBalance("pow", cents / 100.0, 0); };
                own(price * count);
                EXPECT_TRUE(catalogue->HasEnough("pow", sum));
                own(price * count - 1);
                EXPECT_FALSE(catalogue->HasEnough("pow", sum));
                own(price * count + reserved);
                EXPECT_TRUE(CanSpend("pow", sum));
                own(price * count + reserved - 1);
                EXPECT_FALSE(CanSpend("pow", sum));
            }
        }
    }
}

TEST_F(SpendingTest, ChoresLeaveTheRestToTheNextOne) {
    AvatarTask::instance()->tasks = {{.requiredEssentialsForTask = {{"water", Decimal(4.8)}}}};
    AllAssetsData::instance()->updateAssetBalance("water", 24.8, 0);
    EXPECT_EQ(SpendableAmount("water"), 20);
    const Ref<Crop> tree = Placed("at")->GetComponent<Crop>();
    tree->Clear();
    tree->WaterCrop();
    EXPECT_EQ(tree->GetState(), State::Watering) << "it takes 20";
    EXPECT_EQ(SpendableAmount("water"), 0);
}

}  // namespace
}  // namespace harvale
