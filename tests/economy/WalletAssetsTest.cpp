// The wallet's list of all that the player has.

#include "economy/assets/WalletAssets.h"

#include <gmock/gmock.h>

#include "economy/BarnTest.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

using testing::HasSubstr;
using testing::Not;

class WalletAssetsTest : public BarnTest {
protected:
    WalletAssetsTest() {
        PanelRegistry::Open(PanelNames::WALLET);
        host.Advance(500ms);
        host.Tap("text:Assets");
        host.Frames(3);
    }
    static constexpr const char* list = "WalletAssets.assetRows";
    std::string RowText(const char* label) { return host.Text(fmt::format("WalletAssetItem.{}", label)); }
    void Choose(const std::string& dropdown, const std::string& option) {
        host.Tap("WalletAssets." + dropdown);
        host.Frames(2);
        host.Tap("text:" + option);
        host.Frames(2);
    }
};

TEST_F(WalletAssetsTest, ARowTellsAmountWorthAndPriceChange) {
    const Ref<WalletAssetItem> row = World::Get().FindAll<WalletAssetItem>().front();
    row->Show({.id = "(abc)", .name = "Acorn", .balance = 1, .locked = 0.234, .value = 10, .priceCurrency = "USDT"});
    EXPECT_EQ(RowText("nameTxt"), "Acorn (abc)");
    EXPECT_EQ(RowText("descriptionTxt"), "N/A");
    EXPECT_EQ(RowText("balanceTxt"), "x1.23");
    EXPECT_EQ(RowText("valueTxt"), "10.00 USDT");
    EXPECT_EQ(RowText("tradeChange/Number"), "N.A") << "the exchange doesn't trade it";
    row->Show(*MyFundsData::instance()->GetFundsAssetData("hvx"));
    EXPECT_THAT(RowText("tradeChange/Number"), Not(HasSubstr("N.A")));
}

TEST_F(WalletAssetsTest, ManyChangesInAFrameWriteALabelOnce) {
    const Ref<WalletAssetItem> row = World::Get().FindAll<WalletAssetItem>().front();
    MyFundsAssetData asset = *MyFundsData::instance()->GetFundsAssetData(row->GetId());
    asset.balance = asset.locked = 0;
    const std::string before = RowText("balanceTxt");
    for (int i = 0; i < 200; ++i) {
        asset.balance += 0.5;
        MyFundsData::instance()->onRowChanged.Raise(asset);
    }
    EXPECT_EQ(RowText("balanceTxt"), before);
    host.Frames(1);
    EXPECT_EQ(RowText("balanceTxt"), "x100.00");
    EXPECT_FALSE(row->isEnabled()) << "it has no frame calls until the next change";
}

TEST_F(WalletAssetsTest, ThePlayerArrangesTheList) {
    Choose("filterDropdown", "Animals");
    EXPECT_THAT(WordsIn(list), HasSubstr("P1 Cow (pc)"));
    EXPECT_THAT(WordsIn(list), Not(HasSubstr("(usdt)")));
    Choose("sortDropdown", "Sort by id");
    const auto first = [] { return World::Get().FindAll<WalletAssetItem>().front()->GetId(); };
    const std::string last = first();
    host.Tap("WalletAssets.orderBtn");
    host.Frames(2);
    EXPECT_LT(first(), last);

    const size_t all = MyFundsData::instance()->GetMyFundsAssetDataList().size();
    host.Tap("WalletAssets.hideLowBalances");
    host.Frames(2);
    EXPECT_LT(MyFundsData::instance()->GetMyFundsAssetDataList().size(), all);
    EXPECT_THAT(WordsIn(list), Not(HasSubstr("x0.00")));
}

}  // namespace
}  // namespace harvale
