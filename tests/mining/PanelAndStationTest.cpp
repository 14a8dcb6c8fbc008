// Whatever the player starts, hires, cancels or collects: the mining panel and the station send one request, and show
// its result.

#include <gmock/gmock.h>

#include "core/PanelRegistry.h"
#include "mining/MiningTest.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

const std::string mine = "/GameScene/PlayerFarm/Buildings/Houses/Mine/", panel = mine + "Token Machine",
                  station = mine + "Mining Hut";
constexpr const char* notAnswered =
    "The station did not answer. It may have happened all the same: look at the active minings before you try again.";

struct Way {
    const char* name;
    const char* path;
    std::vector<std::string> taps;  // the last tap sends the request
};
void PrintTo(const Way& way, std::ostream* out) {
    *out << way.name;
}

const Way ways[] = {
    {"PanelStart", "*/convert_extract_to_gc", {panel, "text:Egg", "text:+10", "HvxMinePane.samc_mineBtn"}},
    {"PanelAsset",
     "*/convert_gc_to_asset",
     {panel, "text:Asset mining", "AssetMineCard{0}", "AssetMinePane.sam_startMineBtn"}},
    {"PanelGoods",
     "*/mine/hvx",
     {panel, "MiningPanelUi.filterBtn", "text:Goods", "text:Farm Breakfast", "HvxMinePane.samc_qty/Line/MoreBtn",
      "HvxMinePane.samc_mineBtn"}},
    {"PanelStages",
     "*/mine/asset",
     {panel, "text:Asset mining", "MiningPanelUi.filterBtn", "text:Well", "AssetMinePane.sam_startMineBtn"}},
    {"PanelPlay",
     "*/start_mine",
     {panel, "text:Active minings", "ActiveMineCard{2}.playBtn", "StagePopups.playMineBtn"}},
    {"PanelHire",
     "*/hire_miner",
     {panel, "text:Active minings", "ActiveMineCard{2}.hireBtn", "StagePopups.hireMinersBtn"}},
    {"PanelHireForAll",
     "*/hire_miner",
     {panel, "text:Active minings", "ActiveMineCard{2}.hireBtn", "StagePopups.hireMultiGameBtn",
      "StagePopups.hireMinersBtn"}},
    {"PanelCancel",
     "*/cancel_job",
     {panel, "text:Active minings", "ActiveMineCard{2}.hireBtn", "StagePopups.hireMinersBtn",
      "ActiveMineCard{2}.cancelBtn"}},
    {"PanelCollect", "*/collect_hvx", {panel, "text:Active minings", "ActiveMineCard{1}.collectBtn"}},
    {"StationStart",
     "*/convert_extract_to_gc",
     {station, "HVXMiningOptionsView.singleMiningButton", "SingleMiningView.quantity/Line/MoreBtn",
      "SingleMiningView.singleExtractStartMiningBtn"}},
    {"StationGoods",
     "*/mine/hvx",
     {station, "HVXMiningOptionsView.collectiveMiningButton", "text:Farm Breakfast",
      "CraftingItemDetailsView.convertButton"}},
    {"StationStages",
     "*/mine/asset",
     {station, "text:Asset mining", "AssetMiningUiItem{2}", "AssetMiningUi.assetMiningContinueBtn",
      "AssetMiningUi.assetMiningStartBtn"}},
    {"StationPlay",
     "*/start_mine",
     {station, "text:Active minings", "text:Assets", "ActiveMiningUiItem{0}.startBtn", "HiringMiners.assignBtn"}},
    {"StationHire",
     "*/hire_miner",
     {station, "text:Active minings", "text:Assets", "ActiveMiningUiItem{0}.startBtn", "HiringMiners.hireBtn",
      "HiringMiners.hireForOneBtn", "HiringMiners.hireForOnePayBtn"}},
    {"StationHireForAll",
     "*/hire_miner",
     {station, "text:Active minings", "text:Assets", "ActiveMiningUiItem{0}.startBtn", "HiringMiners.hireBtn",
      "HiringMiners.hireForAllBtn", "HiringMiners.hireForAll_payBtn"}},
    {"StationCancel",
     "*/cancel_job",
     {station, "text:Active minings", "text:Assets", "ActiveMiningUiItem{0}.startBtn", "HiringMiners.hireBtn",
      "HiringMiners.hireForOneBtn", "HiringMiners.hireForOnePayBtn", "HiringMiners.okayBtn",
      "ActiveMiningUiItem{0}.cancelButton", "HiringMiners.cancelBtn"}},
    {"StationCollect", "*/collect_hvx", {station, "text:Active minings", "ActiveHVXMiningItem{1}.collectButton"}},
};

class PanelAndStationTest : public MiningTest, public testing::WithParamInterface<Way> {
protected:
    PanelAndStationTest() {
        host.SetBalance("hvx", 5000);
        host.SetBalance("en", 500);
        host.server.ForgetRequests();
    }
    void Send() {
        for (const std::string& tap : GetParam().taps) {
            host.Tap(tap);
            host.Advance(1s);
        }
    }
    int Sent() { return Requests(std::string(GetParam().path).substr(1)); }
};

TEST_P(PanelAndStationTest, ARefusalIsTold) {
    host.server.Refuse(GetParam().path, "Not today.");
    Send();
    host.UntilToast("Not today.");
}

TEST_P(PanelAndStationTest, ALostAnswerIsToldAndTheListsComeAnew) {
    host.server.DropReply(GetParam().path);
    Send();
    host.UntilToast(notAnswered);
    EXPECT_EQ(Sent(), 1);
    const auto requests = host.server.Requests();
    const auto last = [&](std::string_view path) {
        const auto found = std::ranges::find_if(requests.rbegin(), requests.rend(),
                                                [path](const auto& request) { return request.path.ends_with(path); });
        return requests.rend() - found;
    };
    for (const char* list : {"hvx_minings", "mining_status", "gc_assets_mining", "asset_balances"})
        EXPECT_GT(last(list), last(std::string_view(GetParam().path).substr(1))) << list;
}

TEST_P(PanelAndStationTest, TwoTapsSendItOnceAndALateAnswerOpensNothing) {
    host.server.Hold(GetParam().path);
    Send();
    if (host.IsVisible(GetParam().taps.back())) host.Tap(GetParam().taps.back());
    PanelRegistry::CloseAll();
    host.Advance(1s);
    host.Release(GetParam().path);
    host.Advance(1s);
    EXPECT_EQ(Sent(), 1);
    EXPECT_FALSE(PanelRegistry::IsAnyOpen());
    EXPECT_EQ(host.Scene(), "GameScene");
}

INSTANTIATE_TEST_SUITE_P(Ways, PanelAndStationTest, testing::ValuesIn(ways),
                         [](const auto& info) { return std::string(info.param.name); });

class MiningDifficulty : public MiningTest {};

TEST_F(MiningDifficulty, IsAskedForAnewWhenItHasChanged) {
    const auto startTwice = [this](const std::string& button, const char* success) {
        host.Tap(button);
        host.UntilToast("The network difficulty has changed. Please try again.");
        host.Advance(500ms);
        host.Tap(button);
        host.UntilVisible(success);
    };
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    LoadGameData::instance()->difficulty = 9;
    startTwice("HvxMinePane.samc_mineBtn", "text:Mining Started");
    ClosePanel();

    LoadGameData::instance()->difficulty = 9;
    host.Tap(station);
    host.Advance(1s);
    host.Tap("HVXMiningOptionsView.singleMiningButton");
    host.Tap("SingleMiningView.quantity/Line/MoreBtn");
    startTwice("SingleMiningView.singleExtractStartMiningBtn", "GcConvertionUi.hvxMiningSuccessPanelMessage");
}

class MiningWithoutConnection : public MiningTest {};

TEST_F(MiningWithoutConnection, NothingIsSentBeforeTheListsHaveCome) {
    const std::string start = "HvxMinePane.samc_mineBtn", list = "*/mining_status";
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.server.ForgetRequests();
    host.server.DropReply("*/convert_extract_to_gc");
    host.server.Drop(list, 0);
    host.Tap(start);
    host.UntilToast(notAnswered);
    host.Tap(start);
    host.Advance(1s);
    EXPECT_GE(Requests("mining_status"), 2) << "a tap asks for them again";
    host.server.ClearFaults();
    host.Tap(start);
    host.UntilToast("The active minings are up to date again: look at them before you try again.");
    EXPECT_EQ(Requests("convert_extract_to_gc"), 1);
    host.Advance(2s);
    host.Tap(start);
    host.UntilToast("Mining Started");
}

TEST_F(MiningWithoutConnection, MaintenanceCoversWhatIsSaid) {
    OpenPanel();
    host.Tap("text:Egg");
    host.Tap("text:+10");
    host.server.Fail("*/convert_extract_to_gc", 503);
    host.Tap("HvxMinePane.samc_mineBtn");
    host.UntilToast(notAnswered);
    host.UntilVisible("MaintenanceChecker.maintenanceScreen");
    host.Advance(500ms);
    EXPECT_THAT(host.TapError("PopupPanel.notificationCloseBtn"), testing::HasSubstr("is covered by /Maintenance"));
}

}  // namespace
}  // namespace harvale
