// The card over a tapped producer.

#include "production/producers/ExtractPanelOnAsset.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Buying.h"
#include "farm/placing/AssetOptionsUi.h"
#include "production/ProducersTest.h"

namespace harvale {
namespace {

class ProducerCardTest : public ProducersTest {
protected:
    static AssetDetails& Asset(const std::string& assetId) {
        return *AllAssetsData::instance()->GetAssetDetails(assetId);
    }
    static void SetForSale(const std::string& assetId, bool isForSale) {
        Asset(assetId).isAvailableInMarket = isForSale;
        Asset(assetId).isAvailableInStore = Asset(assetId).isAvailableInStorePack = false;
    }
    void Open(const Ref<StorageStructure>& structure) {
        structure->GetComponent<DragRotHandler>()->AssetClickedInPlayerFarm();
        host.Advance(1500ms);
    }
    std::string TextOf(const std::string& field) { return host.Text("ExtractPanelOnAsset." + field); }
};

TEST_F(ProducerCardTest, TheButtonDoesWhatIsPossibleOrGetsWhatIsMissing) {
    const Ref<StorageStructure> well = Find("well");
    std::string bought;
    buyingPort.buyAsset = [&](const std::string& asset) { bought = asset; };
    const struct {
        const char* what;
        float waiting;
        double power;
        bool isForSale;
        const char *button, *required;
        bool canPress, sendsFarmer;
    } rows[] = {
        {"nothing yet", 0.9F, 10, true, "PRODUCING WATER", "0", false, false},
        {"short", 20, 0.9, true, "GET Power", "1", true, false},
        {"short, and nobody sells any", 20, 0.9, false, "COLLECT WATER", "1", true, false},
        {"just enough", 20, 1, true, "COLLECT WATER", "1", true, true},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        Hold(well, row.waiting, 40);
        AllAssetsData::instance()->updateAssetBalance("pow", row.power, 0);
        SetForSale("pow", row.isForSale);
        Open(well);
        EXPECT_EQ(TextOf("collect"), row.button);
        EXPECT_EQ(TextOf("requiredAssetBalTxt"), row.required);
        EXPECT_EQ(host.IsEnabled("ExtractPanelOnAsset.collect"), row.canPress);
        if (!row.canPress) continue;
        host.Tap("ExtractPanelOnAsset.collect");
        EXPECT_EQ(well->IsCollectingResources(), row.sendsFarmer);
        if (row.sendsFarmer) continue;
        EXPECT_EQ(host.Text("PopupPanel.popupMessage"), "Power(1) is required to collect water from Well.");
        host.Advance(500ms);
        host.Tap("PopupPanel.actionBtn");
        EXPECT_EQ(std::exchange(bought, ""), "pow");
        host.Advance(500ms);
    }
    host.Frames(2);
    const Ref<GameObject> sign = ExtractPanelOnAsset::instance()->object().FindDescendant("CoveredSign");
    EXPECT_EQ(sign->GetComponent<Image>()->icon, "check") << "the farmer has it with him";
    EXPECT_EQ(TextOf("availableLableText"), "Water AVAILABLE");
    EXPECT_EQ(TextOf("requirementLabelText"), "Power REQUIRED");
}

TEST_F(ProducerCardTest, WhatHasFilledOnMeanwhileMayCostTooMuch) {
    const Ref<StorageStructure> well = Find("well");
    AllAssetsData::instance()->updateAssetBalance("pow", 1, 0);
    const std::string reason = "Power(2) is required to collect water from Well.";
    const auto comeToTheWell = [&](bool hasFilledOn) {
        Hold(well, 20, 40);
        well->RequestCollectResources();
        if (hasFilledOn) Hold(well, 40, 40);
        host.server.ForgetRequests();
        std::vector<ActionModule>& chores = AvatarTask::instance()->tasks;
        ASSERT_EQ(chores.size(), 1U);
        chores.front().action();
        chores.clear();
        host.Advance(500ms);
        EXPECT_EQ(CountRequests("POST", "collect_asset"), hasFilledOn ? 0 : 1);
        EXPECT_FALSE(well->IsCollectingResources());
    };
    comeToTheWell(true);
    EXPECT_EQ(host.Text("PopupPanel.popupMessage"), reason);
    host.Key("Escape");
    host.Advance(500ms);
    PanelRegistry::Open(PanelNames::BARN);
    comeToTheWell(true);
    host.UntilToast(reason);
    comeToTheWell(false);
}

TEST_F(ProducerCardTest, TheFiguresFollowTheTime) {
    const Ref<StorageStructure> smallWell = Find("sw");
    Hold(smallWell, 0);
    Open(smallWell);
    EXPECT_TRUE(host.IsVisible("ExtractPanelOnAsset.collectToolTip")) << "here collecting costs nothing";
    EXPECT_FALSE(host.IsVisible("ExtractPanelOnAsset.requirement"));
    EXPECT_EQ(TextOf("waterAvailableCount"), "0/25");
    Frame(360);
    EXPECT_EQ(TextOf("waterAvailableCount"), "12/25");
    EXPECT_TRUE(host.IsEnabled("ExtractPanelOnAsset.collect"));
}

TEST(ProducerCard, ATapAsksAgainForAmountsThatDidNotCome) {
    TestHost host({.hasSession = true});
    host.server.Fail("*/storage_collects");
    host.GoToFarm();
    const Ref<StorageStructure> well = StorageStructManager::FindStructure("well");
    EXPECT_EQ(well->GetCollectedAmount(), 0);
    well->GetComponent<DragRotHandler>()->AssetClickedInPlayerFarm();
    host.UntilText("ExtractPanelOnAsset.waterAvailableCount", "180/240");
}

TEST_F(ProducerCardTest, WithoutAUnitItLeadsToOne) {
    const Ref<StorageStructure> panel = Find("spw");
    Asset("spw").deployedCount = 0;
    panel->UpdateDeployedCount();
    const struct {
        int owned;
        bool isForSale;
        const char* shown;
    } rows[] = {{0, false, ""}, {0, true, "dontHavePanelUI"}, {1, false, "deployPanelUI"}};
    for (const auto& row : rows) {
        AllAssetsData::instance()->updateAssetBalance("spw", row.owned, 0);
        SetForSale("spw", row.isForSale);
        Open(panel);
        for (const std::string part : {"normalPanelUI", "dontHavePanelUI", "deployPanelUI"})
            EXPECT_EQ(host.IsVisible("ExtractPanelOnAsset." + part), part == row.shown) << row.owned << part;
        EXPECT_EQ(host.IsVisible("AssetOptionsUi.holder"), row.owned > 0) << "no tray for what he lacks";
        if (row.owned > 0) continue;
        host.Key("Escape");
        EXPECT_FALSE(AssetOptionsUi::instance()->isOpened);
    }
    host.Key("Escape");
    AllAssetsData::instance()->updateAssetBalance("spw", 0, 0);
    SetForSale("spw", true);
    Open(panel);
    AllAssetsData::instance()->updateAssetBalance("spw", 1, 0);  // he buys a solar panel and comes back
    host.Advance(1s);
    EXPECT_TRUE(host.IsVisible("ExtractPanelOnAsset.deployPanelUI"));
    EXPECT_TRUE(host.IsVisible("AssetOptionsUi.holder"));
    const std::string name = Asset("spw").name;
    EXPECT_EQ(TextOf("dontHaveDesc"), "You Don't have a " + name);
    EXPECT_EQ(TextOf("deployDescription"), "Deploy a " + name + " To Produce Power");
    host.Tap("ExtractPanelOnAsset.deploy");
    host.Advance(1s);
    EXPECT_EQ(panel->GetDeployedCount(), 1);
    EXPECT_FALSE(AssetOptionsUi::instance()->isOpened);
}

TEST_F(ProducerCardTest, AFullOneTellsInItsMenuWhyItCannotGoBack) {
    const Ref<StorageStructure> turbine = Find("wtw");
    const auto offer = [&] {
        return menuOffers->For(*turbine->GetComponent<DragRotHandler>()).tiles.at(MenuTile::BackToBarn).whyNot;
    };
    Hold(turbine, 1);
    EXPECT_EQ(offer(), "Collect Power from your \n Wind Turbine 1kW to send it back");
    Hold(turbine, 0.7F);
    EXPECT_EQ(offer(), "");
}

}  // namespace
}  // namespace harvale
