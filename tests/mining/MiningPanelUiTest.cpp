// The mining panel: how it opens, its filters, and how extracts and goods from the barn become HVX.

#include "mining/panel/MiningPanelUi.h"

#include <gmock/gmock.h>

#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/PanelNames.h"
#include "economy/info/InfoPanelUI.h"
#include "economy/shop/ShopPanelUi.h"
#include "mining/MiningTest.h"
#include "mining/panel/MiningManager.h"
#include "production/producers/StorageStructManager.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using testing::Contains;
using testing::Not;
using testing::UnorderedElementsAre;

class MiningPanelUiTest : public MiningTest {};

TEST_F(MiningPanelUiTest, EggsBecomeHvx) {
    const double eggs = Balance("egg"), hvx = Balance("hvx");
    OpenPanel();
    host.Tap("text:Egg");
    EXPECT_EQ(host.Text("HvxMinePane.samc_mineBtnTxt"), "Create HVX");
    host.Tap("text:+10");
    EXPECT_EQ(host.Text("HvxMinePane.samc_mineBtnTxt"), "create now for 0.667 hvx");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast("Mining Started");
    host.UntilVisible("text:15h");
    host.UntilBalance("egg", eggs - 20);
    host.Pass(1h);
    host.UntilVisible("text:14h");

    ClosePanel();
    host.Pass(14h);
    OpenPanel();
    host.Tap("text:Active minings");
    host.Tap(CardWhere<ActiveMineCard>([](const ActiveMineCard& card) { return card.mining.count == 20; }) +
             ".collectBtn");
    host.UntilToast("Collected 1.3333 HVX");
    host.UntilBalance("hvx", hvx + 1.3333);
}

TEST_F(MiningPanelUiTest, GoodsTakeAllThatTheyAreMadeOf) {
    host.SetBalance("egg", 12);
    host.SetBalance("milk", 6);
    OpenPanel();
    host.Tap("MiningPanelUi.filterBtn");
    host.Tap("text:Goods");
    host.Tap("text:Farm Breakfast");
    host.Type("HvxMinePane.samc_qty/Line/Number", "2");
    EXPECT_EQ(host.Text("HvxMinePane.samc_mineBtnTxt"), "create now for 2.4 hvx");
    host.Type("HvxMinePane.samc_qty/Line/Number", "3");
    EXPECT_FALSE(host.IsVisible("HvxMinePane.samc_mineBtn"));
    EXPECT_TRUE(host.IsVisible("HvxMinePane.samc_insufficientWarningTxtObj"));
    host.Type("HvxMinePane.samc_qty/Line/Number", "2");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast("Mining Started");
    host.UntilBalance("milk", 0);
}

TEST_F(MiningPanelUiTest, AmountsEndAtTheirLimit) {
    OpenPanel();
    host.Tap("text:Egg");
    host.Type("HvxMinePane.samc_qty/Line/Number", "25000");
    EXPECT_EQ(host.Text("HvxMinePane.samc_qty/Line/Number"), "10000");
    EXPECT_FALSE(host.IsVisible("HvxMinePane.samc_mineBtn")) << "the barn has far less";
    host.Type("HvxMinePane.samc_qty/Line/Number", "9800");
    host.Tap("text:+500");
    EXPECT_EQ(host.Text("HvxMinePane.samc_qty/Line/Number"), "10000");
    host.SetBalance("egg", 10000);
    EXPECT_TRUE(host.IsVisible("HvxMinePane.samc_mineBtn")) << "now there are enough";
}

TEST_F(MiningPanelUiTest, TotalsAreRoundedAndWantTheDifficulty) {
    host.SetBalance("egg", 2000);
    OpenPanel();
    host.Tap("text:Egg");
    MiningManager::instance()->selectedHvxMine->hvxValue = 0.0625;
    for (const auto& [qty, total] : {std::pair("1", "0.062"), {"1600", "100"}, {"1602", "100.12"}}) {
        host.Type("HvxMinePane.samc_qty/Line/Number", qty);
        EXPECT_EQ(host.Text("HvxMinePane.samc_mineBtnTxt"), std::string("create now for ") + total + " hvx");
    }
    LoadGameData::instance()->difficulty = 0;
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast("Not able to fetch difficulty. Try again later.");
    EXPECT_EQ(Requests("convert_extract_to_gc"), 0);
}

TEST_F(MiningPanelUiTest, ShopAndObjectsLeadHere) {
    PanelRegistry::Open(PanelNames::SHOP);
    host.Advance(1s);
    ShopPanelUi::instance()->OpenAssetScreen("egl");
    host.Frames(2);
    host.Tap("text:Convert");
    host.Advance(1s);
    EXPECT_FALSE(host.IsVisible("ShopPanelUi.closeBtn"));
    EXPECT_THAT(ShownNames<AssetMineCard>(), Contains("Eagglet"));
    ClosePanel();

    InfoPanelUI::instance()->OpenPanel(StorageStructManager::FindStructure("well")->object());
    host.Advance(2s);
    host.Tap("InfoPanelUI.CreateBtn");
    host.Advance(1s);
    EXPECT_EQ(host.Text("AssetMinePane.sam_assetNameTxt"), "Well") << "its card is chosen";
}

TEST_F(MiningPanelUiTest, EachCodeOpensItsPage) {
    const auto seeds = [] { return UnorderedElementsAre("Corn Seeds x 50", "Carrot Seeds x 40"); };
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::SEED_MINING);
    host.Advance(1s);
    EXPECT_THAT(ShownNames<AssetMineCard>(), seeds());
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
    host.Advance(1s);
    EXPECT_THAT(ShownNames<AssetMineCard>(), Contains("Well"));
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::HVX_MINING);
    host.Advance(1s);
    EXPECT_THAT(ShownNames<HvxMineCard>(), Contains("Egg"));
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::HVX_ASSETS_MINING);
    MiningPanelUi::instance()->OpenFromInfoPanel("well");
    host.Advance(1s);
    EXPECT_EQ(host.Text("AssetMinePane.sam_assetNameTxt"), "Well");
}

TEST_F(MiningPanelUiTest, CardsAreFilteredAndSearched) {
    OpenPanel();
    host.Tap("MiningPanelUi.filterBtn");
    EXPECT_THAT(ShownNames<HvxMineCard>(), Not(Contains("Farm Breakfast")));
    host.Tap("text:Goods");
    EXPECT_THAT(ShownNames<HvxMineCard>(), Contains("Farm Breakfast"));
    EXPECT_THAT(ShownNames<HvxMineCard>(), Not(Contains("Egg")));
    host.Tap("MiningPanelUi.filterBtn");
    host.Tap("MiningPanelUi.searchBtn");
    host.Type("MiningPanelUi.searchField", "PMILK");
    EXPECT_EQ(ShownNames<HvxMineCard>().size(), 1U) << "found by its id";
    host.Type("MiningPanelUi.searchField", "spaceship");
    EXPECT_TRUE(host.IsVisible("MiningPanelUi.noSearchFoundMsgs[0]"));

    for (const char* tab : {"text:HVX mining", "text:Asset mining"}) {  // the open tab, too
        host.Tap(tab);
        EXPECT_FALSE(host.IsVisible("MiningPanelUi.searchField")) << "each page begins anew";
        host.Tap("MiningPanelUi.searchBtn");
    }
    host.Tap("MiningPanelUi.filterBtn");
    for (const char* kind : {"Assets", "Pro", "Heroes", "Biomes", "Seeds"}) {
        host.Tap(std::string("text:") + kind);
        EXPECT_FALSE(ShownNames<AssetMineCard>().empty()) << kind;
    }
}

TEST_F(MiningPanelUiTest, AReplyConcernsTheCardThatItWasAskedFor) {
    host.server.Hold("*/convert_extract_to_gc");
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.Tap("text:Milk");
    host.Release("*/convert_extract_to_gc");
    host.UntilToast("Mining Started");
    host.Advance(1s);
    EXPECT_EQ(host.Text("HvxMinePane.samc_assetNameTxt"), "Milk") << "the player has gone on";
    EXPECT_EQ(Requests("convert_extract_to_gc"), 1);

    host.server.Hold("*/convert_extract_to_gc");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    ClosePanel();
    host.Release("*/convert_extract_to_gc");
    host.UntilToast("Mining Started");
    EXPECT_FALSE(MiningPanelUi::instance()->isOpened);
}

TEST_F(MiningPanelUiTest, ARefusalGivesTheButtonBack) {
    host.server.Refuse("*/convert_extract_to_gc", "Not today.");
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast("Not today.");
    host.Advance(1s);
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast("Mining Started");
}

TEST_F(MiningPanelUiTest, WithoutAnAnswerTheListTellsWhetherHeHasPaid) {
    host.server.DropReply("*/convert_extract_to_gc");
    host.server.Hold("*/hvx_minings", 2);
    OpenPanel();
    host.server.Release("*/hvx_minings");
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.Advance(1s);
    host.Tap("text:Active minings");
    EXPECT_EQ(host.Text("RunningMinings.activeMiningsCountTxt"), "Active  • 4");
}

TEST_F(MiningPanelUiTest, WhatIsLeftIsJudgedOnceTheOrderIsThrough) {
    const std::string warning = "HvxMinePane.samc_insufficientWarningTxtObj";
    host.SetBalance("egg", 10);
    host.server.Hold("*/convert_extract_to_gc");
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilBalance("egg", 0);
    EXPECT_FALSE(host.IsVisible(warning)) << "they are being used up";

    host.Tap("text:Milk");
    host.Tap("text:+10");
    host.SetBalance("milk", 9);
    host.Release("*/convert_extract_to_gc");
    host.UntilVisible(warning);
}

TEST_F(MiningPanelUiTest, WhatIsBeingPaidIsNotMissing) {
    const std::string start = "AssetMinePane.sam_startMineBtn", buy = "AssetMinePane.sam_buyHvxBtn";
    host.server.Hold("*/convert_gc_to_asset");
    MiningPanelUi::instance()->OpenFromInfoPanel("egl");
    host.Advance(1s);
    host.SetBalance("en", 900);
    host.SetBalance("hvx", MiningManager::instance()->selectedAssetMine->hvxValue + 1);
    host.Tap(start);
    host.UntilBalance("hvx", 1);
    EXPECT_TRUE(host.IsVisible(start));
    EXPECT_FALSE(host.IsVisible(buy)) << "a second tap would open the exchange";

    for (const char* card : {"egl", "well"}) {
        MiningPanelUi::instance()->OpenFromInfoPanel(card);
        EXPECT_FALSE(host.IsVisible(buy)) << card;
    }
    host.Release("*/convert_gc_to_asset");
    host.UntilVisible(buy);
}

TEST_F(MiningPanelUiTest, ATapRightAfterAnotherChoicePaysNothing) {
    host.SetBalance("hvx", 1000);
    host.SetBalance("en", 1000);
    MiningPanelUi::instance()->OpenFromInfoPanel("egl");
    host.Advance(1s);
    const JsonValue start = host.PlaceOf("AssetMinePane.sam_startMineBtn");
    MiningPanelUi::instance()->OpenFromInfoPanel("well");
    host.Advance(200ms);
    host.TapInRow(start, 1);
    host.Advance(1s);
    EXPECT_EQ(Requests("mine/asset"), 0) << "he meant the asset before, and its price";
    MiningPanelUi::instance()->AskForCosts();
    host.Frames(3);
    host.TapInRow(start, 1);
    host.UntilToast("Mining for Well has started.");
}

TEST_F(MiningPanelUiTest, WhatWasCollectedWithoutAnAnswerGoes) {
    host.server.DropReply("*/collect_hvx");
    OpenPanel();
    host.Tap("text:Active minings");
    host.Tap(CardOf<ActiveMineCard>("Warm Jumper") + ".collectBtn");
    host.UntilText("RunningMinings.activeMiningsCountTxt", "Active  • 2");
    EXPECT_THAT(ShownNames<ActiveMineCard>(), Not(Contains("Warm Jumper")));
}

TEST_F(MiningPanelUiTest, MiningsThatDidNotComeAreAskedForAgain) {
    const std::string missing = "RunningMinings.activeMiningsMissing";
    host.server.Fail("*/hvx_minings", 500, 0);
    OpenPanel();
    host.Tap("text:Active minings");
    EXPECT_TRUE(host.IsVisible(missing));
    host.server.ClearFaults();
    host.Tap(missing + "/RetryBtn");
    host.UntilGone(missing);
    EXPECT_THAT(ShownNames<ActiveMineCard>(), Contains("Egg"));
}

TEST_F(MiningPanelUiTest, RunningMiningsKeepTheirPlaces) {
    OpenPanel();
    host.Tap("text:Active minings");
    const std::vector<std::string> names = ShownNames<ActiveMineCard>();
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    panel->RemoveCollectedMineCard(panel->object().GetComponentsInChildren<ActiveMineCard>().front());
    EXPECT_EQ(ShownNames<ActiveMineCard>(), std::vector(names.begin() + 1, names.end())) << "not a frame later";
    host.Frames(2);
    harvale::Run(ActiveAssetMiningData::instance()->Load(ActiveAssetMiningData::HVX));
    host.Advance(1s);
    EXPECT_EQ(ShownNames<ActiveMineCard>(), names);
}

TEST_F(MiningPanelUiTest, OpeningItOftenMakesNoCardTwice) {
    for (int i = 0; i < 3; ++i) {
        OpenPanel();
        ClosePanel();
    }
    harvale::Run(LoadGameData::instance()->LoadMineableAssetList());
    OpenPanel();
    host.Tap("text:Asset mining");
    const std::vector<std::string> names = ShownNames<AssetMineCard>();
    EXPECT_EQ(std::set<std::string>(names.begin(), names.end()).size(), names.size());
}

}  // namespace
}  // namespace harvale
