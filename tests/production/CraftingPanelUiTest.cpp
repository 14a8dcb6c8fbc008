// The kitchen: recipes, what they need, and crafting.

#include "production/crafting/CraftingPanelUi.h"

#include <gmock/gmock.h>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "engine/host/Address.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

using testing::HasSubstr;

class CraftingPanelUiTest : public testing::Test {
protected:
    CraftingPanelUiTest() : host({.hasSession = true}) {
        host.GoToFarm();
        for (const char* asset : {"frf", "pmilk", "egg"}) host.SetBalance(asset, 90);
        host.SetBalance("wool", 0);
    }

    void Open(const std::string& product) {
        PanelRegistry::Open(PanelNames::CRAFTING);
        host.Advance(500ms);
        Start(product);
    }
    void Start(const std::string& product) {
        host.Tap("text:" + product);
        host.Tap("CraftingPanelUi.startBtn");
        host.Frames(2);
    }
    void TapCraft() {
        host.Tap("CraftingPanelUi.craftBtn");
        host.Frames(2);
    }
    /// Chooses an ingredient by its group, "ProExtracts" or "Extracts", and its place there.
    void Choose(const std::string& group, int place) {
        host.Tap("CraftingPanelUi.craftExtractsPage/Groups/" + group + "/Cards/" + std::to_string(place));
        host.Frames(2);
    }
    void Type(const std::string& count) {
        host.Type("CraftingPanelUi.amount/Line/Number", count);
        host.Frames(2);
    }
    std::string Button() { return host.Text("CraftingPanelUi.craftBtn/Face"); }
    /// How much of the ingredient at that place will be used up.
    std::string UsedUp(int place) {
        return host.Text("CraftingPanelUi.usedUpLines/" + std::to_string(place) + "/Value");
    }
    /// Closes the popup over the page, and returns what it said.
    std::string Told() {
        host.UntilVisible("CraftingPanelUi.messageTitle");
        host.Advance(500ms);
        const std::string words =
            host.Text("CraftingPanelUi.messageTitle") + " " + host.Text("CraftingPanelUi.messageDescription");
        host.Tap("text:Close");
        host.Advance(500ms);
        return words;
    }
    std::string Toast() { return host.Toast(); }

    TestHost host;
};

TEST_F(CraftingPanelUiTest, EnergyIsPaidForInWholeTens) {
    Open("Energy");
    Type("20");
    EXPECT_EQ(Button(), "Select Items");
    Choose("ProExtracts", 1);
    EXPECT_EQ(Button(), "Select Items");
    Choose("Extracts", 0);
    EXPECT_EQ(Button(), "Craft");
    Type("19");
    EXPECT_EQ(host.Text("CraftingPanelUi.craftCount"), "19");
    TapCraft();
    host.UntilToast("19 ENERGY crafted successfully");
    struct {
        const char* count;
        const char* proMilk;
        const char* button;
    } const cases[] = {{"39", "6", "Craft"},
                       {"40", "8", "Craft"},
                       {"9", "0", "Minimum qty. required is 10"},
                       {"999999999", "199999998", "Craft"}};
    for (const auto& [count, proMilk, button] : cases) {
        Type(count);
        EXPECT_EQ(UsedUp(1), proMilk) << count;
        EXPECT_EQ(Button(), button) << count;
    }
    TapCraft();
    host.UntilText("CraftingPanelUi.messageTitle", "Insufficient extracts");
    host.Tap("text:Get Energy");
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr("en"));
}

TEST_F(CraftingPanelUiTest, WhatIsNotChosenNeedNotBeThere) {
    Open("Energy");
    Choose("ProExtracts", 1);
    Choose("Extracts", 2);
    Type("10");
    TapCraft();
    EXPECT_THAT(Told(), HasSubstr("Insufficient extracts"));
    Choose("Extracts", 0);
    host.server.Hold("*/craft_pro_mix");
    TapCraft();
    TapCraft();
    host.Release("*/craft_pro_mix");
    host.UntilToast("10 ENERGY crafted successfully");
    const auto requests = host.server.Requests();
    EXPECT_EQ(std::ranges::count(requests, "api/v1/game/craft/craft_pro_mix", &localserver::RecordedRequest::path), 1);
    EXPECT_EQ(host.Text("CraftingPanelUi.craftCount"), "0");
    EXPECT_EQ(Button(), "Craft");
    EXPECT_FALSE(host.IsEnabled("CraftingPanelUi.craftBtn"));
    EXPECT_EQ(UsedUp(2), "0") << "the choice stays";
    const std::string barn = std::to_string(int(host.server.Balance("en")));
    host.Tap("CraftingPanelUi.backBtn");
    host.UntilText("CraftingPanelUi.energyToggle/Face/Line/Count/Label", barn);
}

TEST_F(CraftingPanelUiTest, WhoseAnswerGotLostOnTheWorldMapIsToldBeforeHePaysAgain) {
    const auto craftOnce = [this] {
        Open("Energy");
        Choose("ProExtracts", 1);
        Choose("Extracts", 0);
        Type("10");
        Address::Find("CraftingPanelUi.craftBtn").object->GetComponent<harvale::Button>()->Press();
    };
    host.server.DropReply("*/craft_pro_mix");
    craftOnce();
    World::Get().LoadScene("WorldMap");
    host.UntilScene("WorldMap");
    host.Advance(1s);
    World::Get().LoadScene("GameScene");
    host.UntilScene("GameScene");
    host.UntilGone("LoadGameData.bgImage");
    craftOnce();
    host.UntilToast("Your balances are up to date again: look at them before you try again.");
    EXPECT_EQ(host.server.CountRequests("*/craft_pro_mix"), 1);
}

TEST_F(CraftingPanelUiTest, ARecipeThatDidNotComeIsAskedForAgain) {
    host.server.Fail("*/game/energy");
    Open("Energy");
    EXPECT_FALSE(host.IsVisible("CraftingPanelUi.groups")) << "nobody knows what it takes";
    host.Tap("CraftingPanelUi.recipeMissing/RetryBtn");
    host.UntilVisible("CraftingPanelUi.groups");
    Choose("ProExtracts", 1);
    EXPECT_FALSE(host.IsVisible("CraftingPanelUi.recipeMissing"));
}

TEST_F(CraftingPanelUiTest, WhatTheCatalogueLacksGoesByItsId) {
    std::erase_if(AllAssetsData::instance()->allAssets,
                  [](const auto& asset) { return asset->id == "en" || asset->id == "frf"; });
    PanelRegistry::Open(PanelNames::CRAFTING);
    host.Advance(500ms);
    EXPECT_EQ(host.Text("CraftingPanelUi.craftName"), "en");
    host.Tap("CraftingPanelUi.startBtn");
    host.Frames(2);
    EXPECT_EQ(host.Text("CraftingPanelUi.usedUpLines/0/Label"), "frf");
}

TEST_F(CraftingPanelUiTest, BreedFeedTellsWhatWentWrong) {
    for (const char* asset : {"cof", "milk", "trf"}) host.SetBalance(asset, 90);
    Open("Breed Feed");
    Choose("ProExtracts", 1);
    Type("1");
    host.server.Refuse("*/sh_breed_feed_crafting", "The oven is cold.");
    TapCraft();
    EXPECT_EQ(Told(), "Crafting failed! The oven is cold.");
    EXPECT_EQ(host.Text("CraftingPanelUi.craftCount"), "1");

    host.server.Drop("*/sh_breed_feed_crafting");
    TapCraft();
    host.Advance(500ms);
    EXPECT_THAT(Toast(), HasSubstr("It may have crafted all the same"));
    EXPECT_EQ(UsedUp(0), "8");

    // The panel is closed before the answer comes.
    host.Advance(2s);
    host.server.Hold("*/sh_breed_feed_crafting");
    TapCraft();
    host.Tap("CraftingPanelUi.closeBtn");
    host.Release("*/sh_breed_feed_crafting");
    host.UntilToast("1 Breed Feed crafted successfully");
}

TEST_F(CraftingPanelUiTest, FromOneProductTheWayIsFreeToTheOther) {
    for (const char* asset : {"cof", "milk", "trf"}) host.SetBalance(asset, 90);
    Open("Energy");
    Choose("ProExtracts", 1);
    Choose("Extracts", 0);
    Type("10");
    host.Tap("CraftingPanelUi.backBtn");
    host.SetBalance("pmilk", 80);
    EXPECT_EQ(host.Text("CraftingPanelUi.craftCount"), "");
    Start("Breed Feed");
    Choose("ProExtracts", 1);
    Type("1");
    host.server.Hold("*/sh_breed_feed_crafting");
    TapCraft();
    host.Tap("CraftingPanelUi.backBtn");
    Start("Energy");
    Choose("ProExtracts", 1);
    Choose("Extracts", 0);
    Type("10");
    TapCraft();
    EXPECT_EQ(host.server.CountRequests("*/craft_pro_mix"), 0) << "one order after the other";
    host.Release("*/sh_breed_feed_crafting");
    host.UntilToast("1 Breed Feed crafted successfully");
    EXPECT_EQ(host.Text("CraftingPanelUi.craftCount"), "10") << "what he has typed stays";
    TapCraft();
    host.UntilToast("10 ENERGY crafted successfully");
}

TEST_F(CraftingPanelUiTest, TheAnswerMayComeWhileThePlayerLooksAtTheMap) {
    Open("Energy");
    Choose("ProExtracts", 1);
    Choose("Extracts", 0);
    Type("10");
    host.server.Hold("*/craft_pro_mix");
    TapCraft();
    World::Get().LoadScene("WorldMap");
    host.UntilScene("WorldMap");
    host.Release("*/craft_pro_mix");
    host.Frames(3);
    EXPECT_EQ(host.server.Balance("frf"), 70);
}

}  // namespace
}  // namespace harvale
