// Producers fill, are collected, and get more units.

#include "production/producers/StorageStructure.h"

#include "core/PopupPanel.h"
#include "engine/world/MeshView.h"
#include "farm/placing/AssetOptionsUi.h"
#include "production/ProducersTest.h"
#include "server/records/LaunchData.h"
#include "session/PlayerActions.h"

namespace harvale {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;

// Names the request by verb and path, with a star for the front of the path. The tests hand it to
// the local server to refuse, drop or hold a collect.
constexpr const char* collecting = "POST */collect_asset";

// Follows one collect from the tap on the building to the balances on the server, the reported
// action and the closed menu, then checks that filling starts anew.
TEST_F(ProducersTest, AFullWellIsTappedAndTheFarmerBringsTheWaterToTheBarn) {
    std::vector<std::string> actions;
    onPlayerAction->Add(
        [&](const CompletedAction& action) { actions.push_back(action.where.id + ": " + action.assetId); });
    const Ref<StorageStructure> well = Find("well");
    const double water = host.server.Balance("water"), power = host.server.Balance("pow");
    const int amount = well->GetCollectedAmount();
    // The panel below shows 180 of 240, so at 20 an hour the well would be full after 12 hours.
    // The price is 9 power for 180 water, or 0.05 for each unit.
    ASSERT_EQ(amount, 180) << "20 an hour, for 9 hours";

    Tap(Placed("well"));
    EXPECT_EQ(host.Text("ExtractPanelOnAsset.waterAvailableCount"), "180/240");
    EXPECT_EQ(host.Text("ExtractPanelOnAsset.requiredAssetBalTxt"), "9");
    host.Advance(1s);
    host.Tap("ExtractPanelOnAsset.collect");
    ASSERT_TRUE(well->IsCollectingResources());
    UntilCollected(well);

    // Balances are read from the server and not from the screen, so this proves that the collect
    // was really booked there.
    EXPECT_EQ(host.server.Balance("water"), water + amount);
    EXPECT_EQ(host.server.Balance("pow"), power - 9);
    EXPECT_THAT(actions, ElementsAre("well: water"));
    EXPECT_THAT(host.server.Requests(), Contains(Field(&localserver::RecordedRequest::body, HasSubstr("storageId=2"))))
        << "the rule's number";
    EXPECT_EQ(well->GetCollectedAmount(), 0);
    host.Advance(500ms);
    EXPECT_FALSE(AssetOptionsUi::instance()->isOpened) << "the menu has done its duty";
    // One frame that lasts an hour must give the same 20 units as an hour of short frames would.
    Frame(3600);
    EXPECT_EQ(well->GetCollectedAmount(), 20) << "it fills again";
}

// Guards the edge where price and balance are equal: 12 water at 0.05 each cost 0.6, and the
// player owns just 0.6. A rounding error in the comparison would turn the order down.
TEST_F(ProducersTest, ExactlyThePowerThatItTakesBringsTheWater) {
    const Ref<StorageStructure> lake = Find("lake");
    // The lake is emptied first so that the 12 units counted below come from the 12 minutes alone.
    lake->RequestCollectResources();
    UntilCollected(lake);
    host.Pass(12min);
    ASSERT_EQ(lake->GetCollectedAmount(), 12);
    host.SetBalance("pow", 0.6);
    const double water = host.server.Balance("water");
    Tap(Placed("lake"));
    host.Advance(1s);
    EXPECT_EQ(host.Text("ExtractPanelOnAsset.requiredAssetBalTxt"), "0.6");
    host.Tap("ExtractPanelOnAsset.collect");
    UntilCollected(lake);
    EXPECT_EQ(host.server.Balance("water"), water + 12);
    host.UntilBalance("pow", 0);
}

TEST_F(ProducersTest, ItFillsByWholeBatchesAndHoldsNoMoreThanItsUnitsCan) {
    const Ref<StorageStructure> well = Find("well");
    // The sparks go with being full, so the checks below look at both together.
    const Ref<ParticleSystem> sparks = well->object().FindDescendant("FedFx")->GetComponent<ParticleSystem>();
    Hold(well, 0);
    // A capacity of 25 holds two whole batches of 10, and two batches take 12 minutes. The 25
    // units are spread evenly over that time, so 6 minutes give 12.5, which is counted as 12.
    Frame(360);
    EXPECT_EQ(well->GetCollectedAmount(), 12);
    // This makes 719 of the 720 seconds, one short of full. The next two seconds pass the mark.
    Frame(359);
    EXPECT_FALSE(well->IsFull() || sparks->IsPlaying());
    Frame(2);
    EXPECT_TRUE(well->IsFull() && sparks->IsPlaying()) << "two batches fit";
    Frame(3600);
    EXPECT_EQ(well->GetCollectedAmount(), 25);

    // The count is changed in the session's data first, and the structure takes it over with the
    // call after it. A second unit doubles the room from 25 to 50, while the 25 units that wait
    // stay.
    AllAssetsData::instance()->UpdateDeployedCount("well", true);
    well->UpdateDeployedCount();
    EXPECT_FALSE(well->IsFull() || sparks->IsPlaying()) << "there is more room now";
    EXPECT_EQ(well->GetCollectedAmount(), 25);
    EXPECT_EQ(well->GetCapacity(), 50);

    // Each rule lacks one of the numbers that the filling is worked out from. Nothing may be added
    // then, and the structure must not count as full, even when it holds 0 of 0.
    const struct {
        const char* what;
        int quantity, minutes, capacity;
        float waiting;
        int anHourLater;
    } rules[] = {{"no capacity", 10, 6, 0, 0, 0}, {"no batch", 0, 6, 25, 3, 3}, {"no time", 10, 0, 25, 3, 3}};
    for (const auto& rule : rules) {
        StorageCollect stored = *well->GetStorageCollect();
        stored.collectedAmount = rule.waiting;
        stored.storage.produceQty = rule.quantity;
        stored.storage.produceTime = rule.minutes;
        stored.storage.capacity = rule.capacity;
        well->UpdateStorage(stored);
        Frame(3600);
        EXPECT_EQ(well->GetCollectedAmount(), rule.anHourLater) << rule.what;
        EXPECT_FALSE(well->IsFull()) << rule.what;
    }
}

TEST_F(ProducersTest, WhereTheServerCountsPowerItsAmountShowsAsItIs) {
    // With this setting at 0 the game does not count ahead. An hour adds nothing to 10, and 40 is
    // shown as it is although the capacity is 25.
    AllAssetsData::instance()->launchData->settings.show_next_produce_at = 0;
    const Ref<StorageStructure> turbine = Find("wtw");
    for (const int amount : {10, 40}) {
        Hold(turbine, float(amount));
        Frame(3600);
        EXPECT_EQ(turbine->GetCollectedAmount(), amount) << "of 25";
        EXPECT_FALSE(turbine->IsFull());
    }
}

TEST_F(ProducersTest, LampsTellHowFullItIs) {
    const Ref<StorageStructure> turbine = Find("wtw");
    // Counts the lamps that are in colour: a lamp whose material has a grey of 0 is lit.
    const auto lit = [&] {
        int count = 0;
        for (int lamp = 1; lamp <= 5; ++lamp) {
            const Ref<GameObject> part = turbine->object().FindDescendant("lamp" + std::to_string(lamp));
            count += part->GetComponent<MeshView>()->material().grey == 0;
        }
        return count;
    };
    // The turbine is switched off so that its own amount does not replace the shares that are set
    // by hand below.
    turbine->SetEnabled(false);
    // Lamps come on in steps: two at 0.3 and 0.5, four at 0.7 and 0.9, and the fifth only at 1.
    // The 0 comes last to show that lit lamps go out again.
    for (const auto& [share, lamps] :
         {std::pair(0.1F, 0), {0.3F, 2}, {0.5F, 2}, {0.7F, 4}, {0.9F, 4}, {1.F, 5}, {0.F, 0}}) {
        AnimOf(turbine)->ShowFill(share);
        EXPECT_EQ(lit(), lamps) << share;
    }
}

TEST_F(ProducersTest, BladesRestWhileItIsFullOrWornOut) {
    const Ref<StorageStructure> turbine = Find("wtw");
    const Ref<GameObject> blades = turbine->object().FindDescendant("blades");
    // Compares the rotation before and after three frames. The dot product of two equal rotations
    // is 1 or -1, hence the absolute value. Below 0.99999 the blades have turned by more than
    // about half a degree.
    const auto turns = [&] {
        const Quat before = blades->transform.LocalRotation();
        host.Frames(3);
        return std::abs(glm::dot(before, blades->transform.LocalRotation())) < 0.99999F;
    };
    Hold(turbine, 3);
    EXPECT_TRUE(turns());
    Hold(turbine, 25);
    EXPECT_FALSE(turns());

    // Here the count goes down. The blades are then hidden and the broken parts shown, instead of
    // the blades just standing still as they do when it is full.
    AllAssetsData::instance()->UpdateDeployedCount("wtw", false);
    turbine->UpdateDeployedCount();
    EXPECT_FALSE(blades->IsActive());
    EXPECT_TRUE(turbine->object().FindDescendant("Broken")->IsActive());
    // Two hours are far more than the 12 minutes that fill 25 units, so a worn out turbine clearly
    // makes nothing.
    Frame(7200);
    EXPECT_FALSE(turbine->IsFull());
}

// Two different producers may queue for the farmer, but a second order for one that is already
// waiting is turned down with a message and adds no task.
TEST_F(ProducersTest, OrdersWaitForEachOtherAndLeaveTheMenuOfOthersOpen) {
    const Ref<StorageStructure> well = Find("well"), lake = Find("lake");
    well->RequestCollectResources();
    lake->RequestCollectResources();
    well->RequestCollectResources();
    EXPECT_EQ(host.Toast(), "Wait, collecting resource is already in progress");
    EXPECT_EQ(AvatarTask::instance()->tasks.size(), 2);
    // The menu now belongs to a third building. The collects that end meanwhile must not close it,
    // whereas a collect closes the menu of its own building.
    Tap(Placed("spw"));
    // The lake was ordered last, so once it is done the well has had its turn too.
    UntilCollected(lake);
    EXPECT_EQ(well->GetCollectedAmount(), 0);
    host.Advance(500ms);
    EXPECT_TRUE(AssetOptionsUi::instance()->isOpened);
    EXPECT_TRUE(ExtractPanelOnAsset::instance()->IsOpen());
}

// --- What the server may do with a collect ---------------------------------------------------------------------------

class CollectTest : public ProducersTest {
protected:
    /// Ends the farmer's chore at once, as if it was done.
    static void FinishChore() {
        // The action is copied out before the list is cleared, because clearing destroys the task
        // that owns it. A task must be waiting, so call this right after an order. Other waiting
        // tasks are dropped without being run.
        const std::function<void()> done = AvatarTask::instance()->tasks.front().action;
        AvatarTask::instance()->tasks.clear();
        done();
    }
};

// Whether the collect failed or only its answer was lost, the amount in the well and the water on
// the server must add up to what was there before.
TEST_F(CollectTest, AfterEveryAnswerItHoldsWhatTheServerSays) {
    const struct {
        const char* what;
        std::function<void()> goWrong;
        int waiting;
        const char* says;
    } rows[] = {
        {"refused", [&] { host.server.Refuse(collecting, "Failed"); }, 180, "Failed"},
        {"not reached", [&] { host.server.Drop(collecting); }, 180, "Failed"},
        {"done, but lost", [&] { host.server.DropReply(collecting); }, 0, ""},
    };
    const Ref<StorageStructure> well = Find("well");
    const double water = host.server.Balance("water");
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        // Closes the message of the row before, so that the visibility check below speaks of this
        // row only.
        PopupPanel::instance()->Close();
        host.Advance(1s);
        row.goWrong();
        StorageCollect tooMuch = *well->GetStorageCollect();
        tooMuch.collectedAmount = 240;  // more than the server has: the game may count ahead
        well->UpdateStorage(tooMuch);
        well->RequestCollectResources();
        FinishChore();
        UntilCollected(well);
        EXPECT_EQ(well->GetCollectedAmount(), row.waiting);
        // A failed collect leaves 180 waiting, so the balance stays as it was. The lost answer
        // leaves 0 waiting, so the balance is up by 180.
        EXPECT_EQ(host.server.Balance("water"), water + 180 - row.waiting);
        EXPECT_EQ(host.IsVisible(TestHost::toast), *row.says != 0);
        if (*row.says) EXPECT_EQ(host.Toast(), "Failed to collect resources from Well");
    }
}

// Both the answer to the collect and the question that would clear it up get lost. The game keeps
// the old 180 and says so, and the true 0 shows once a minute has passed.
TEST_F(CollectTest, WhileNobodyKnowsThePlayerIsToldToLookAgain) {
    host.server.DropReply(collecting);
    host.server.Drop("GET */storage_collects");
    const Ref<StorageStructure> well = Find("well");
    well->RequestCollectResources();
    FinishChore();
    UntilCollected(well);
    EXPECT_EQ(host.Toast(), "No answer came. It may have been collected all the same: look at it again in a minute.");
    EXPECT_EQ(well->GetCollectedAmount(), 180);
    host.Advance(61s);
    EXPECT_EQ(well->GetCollectedAmount(), 0);
}

// The answer arrives when the scene with the well is gone, so handling it must not depend on the
// building being there.
TEST_F(CollectTest, TheServersAnswerCountsAlsoAfterThePlayerHasLeft) {
    host.server.Hold(collecting);
    Find("well")->RequestCollectResources();
    FinishChore();
    // The request has to be at the server before the scene changes, or there would be no late
    // answer to test.
    host.UntilHeld(collecting);
    World::Get().LoadScene("Fishing2D");
    host.Frames(3);
    host.Release(collecting);
    host.Frames(3);
    EXPECT_EQ(host.Scene(), "Fishing2D");
}

// The amounts are asked for before the collect, but their answer is let through after it. It is
// older than the collect and must not put water back into the empty well.
TEST_F(CollectTest, AnOldAnswerDoesNotFillItAgain) {
    host.server.Hold("GET */storage_collects");
    StorageStructManager::instance()->UpdateStoragesAsync();
    host.UntilHeld("GET */storage_collects");
    const Ref<StorageStructure> well = Find("well");
    well->RequestCollectResources();
    FinishChore();
    UntilCollected(well);
    ASSERT_EQ(well->GetCollectedAmount(), 0);
    host.Release("GET */storage_collects");
    host.Frames(3);
    EXPECT_EQ(well->GetCollectedAmount(), 0);
}

// --- Units -----------------------------------------------------------------------------------------------------------

TEST_F(ProducersTest, UnitsAreThoseThatTheServerKeepsWhateverItAnswers) {
    // Each fault takes the path as an argument, because every row uses it twice: for setting a
    // unit up and for taking it away.
    const struct {
        const char* what;
        std::function<void(const char*)> goWrong;
        bool isDone;
    } rows[] = {{"refused", [&](const char* path) { host.server.Fail(path); }, false},
                {"not reached", [&](const char* path) { host.server.Drop(path); }, false},
                {"done, but lost", [&](const char* path) { host.server.DropReply(path); }, true}};
    host.server.SetBalance("sw", 3);
    const Ref<StorageStructure> well = Find("sw");
    // The well is emptied because a unit can go back only when nothing waits.
    Hold(well, 0);
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        const int units = well->GetDeployedCount();
        row.goWrong("POST */positions");
        StorageStructManager::DeployStructure(well->Info());
        host.Advance(500ms);
        // isDone adds 1 when the server did set the unit up, even though its answer was lost.
        EXPECT_EQ(well->GetDeployedCount(), units + row.isDone);
        row.goWrong("POST */positions/remove");
        StorageStructManager::RemoveStructure(well->Info());
        host.Advance(500ms);
        // One number fits all rows: where both requests failed nothing changed, and where both
        // were done the new unit came and went.
        EXPECT_EQ(well->GetDeployedCount(), units);
    }
}

TEST_F(ProducersTest, OneMoreWellMakesRoomAndGoesBackWhenNothingWaits) {
    host.server.SetBalance("well", 1);
    const Ref<StorageStructure> well = Find("well");
    const int place = well->Info().positionId;
    // The water is collected first, so that units can be taken away further down.
    well->RequestCollectResources();
    UntilCollected(well);

    StorageStructManager::DeployStructure(well->Info());
    // The first change is still on its way to the server, so this one is refused with a message
    // and the count ends at 2, not 3.
    StorageStructManager::DeployStructure(well->Info());
    host.Advance(500ms);
    EXPECT_EQ(well->GetDeployedCount(), 2) << "the second tap came too early";
    EXPECT_EQ(host.Toast(), "Wait, the last change is still being saved");
    // Two units with room for 240 each.
    EXPECT_EQ(well->GetCapacity(), 480);
    EXPECT_EQ(well->Info().positionId, place) << "the building goes by its first unit";

    host.server.Fail("POST */positions/remove");
    StorageStructManager::RemoveStructure(well->Info());
    host.Advance(500ms);
    EXPECT_EQ(well->GetDeployedCount(), 2) << "a refused unit stays";
    // The unit set up last goes first, so the building keeps its position number with one unit
    // left. With none left the number is 0 and the broken parts show.
    for (const int left : {1, 0}) {
        StorageStructManager::RemoveStructure(well->Info());
        host.Advance(500ms);
        EXPECT_EQ(well->GetDeployedCount(), left);
        EXPECT_EQ(well->Info().positionId, left == 1 ? place : 0);
    }
    EXPECT_TRUE(well->object().FindDescendant("Broken")->IsActive());
}

}  // namespace
}  // namespace harvale
