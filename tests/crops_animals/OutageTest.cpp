// The connection breaks while the player works: his order reaches the server, but its answer is lost, and so are the
// next requests. Once the connection is back, the game soon shows the server's state, and a second try orders nothing
// twice.

#include <fmt/ranges.h>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "crops_animals/CropsTest.h"
#include "crops_animals/health/RestoreAnimalData.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/barn/InventorySelectedAssetPanel.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "production/producers/StorageStructManager.h"
#include "server/records/Animals.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"
#include "superhero/house/ShHouse.h"

namespace harvale {
namespace {

class OutageTest : public CropsTest {
protected:
    /// Finishes all of the farmer's chores at once.
    static void DoChores() {
        for (const ActionModule& chore : std::exchange(AvatarTask::instance()->tasks, {})) chore.action();
    }
    void PlaceBed() {
        const Maybe<AssetInfo> bed = Kind("cfbd");
        PlaceAssetOnFarm(bed->objectId, bed->id, bed->name);
        host.Advance(1s);
        host.Tap("DeployConfirmationPanel.confirmButton");
    }
    static Maybe<AssetInfo> Kind(const std::string& assetId) {
        const std::vector<AssetInfo> known = AllAssetsData::instance()->GetSpecificAssetsDataOnLand(assetId);
        return known.empty() ? Maybe<AssetInfo>() : Maybe<AssetInfo>(known.front());
    }
    void SendToGraze(const std::string& animalId) {
        PanelRegistry::Open(PanelNames::BARN);
        host.Advance(500ms);
        InventorySelectedAssetPanel::instance()->SetAsset(animalId, animalId, "");
        host.Frames(2);
        host.Tap("Grazing.animalFeedPauseBtn");
        host.Advance(500ms);
        host.Tap("Grazing.pauseConfirmYesBtn");
        host.Advance(500ms);
        PanelRegistry::Close(PanelNames::BARN);
    }
    static void Move(const Ref<DragRotHandler>& object) {
        object->transform().SetPosition(object->transform().Position() + Vec3(0, 0, -1));
        harvale::Run(object->Saving()->UpdateObjPos());
    }

    /// What the player sees on his farm.
    static std::string Shown() {
        std::set<std::string> seen;
        for (const Ref<GameObject>& object : FarmSetup::instance()->GetPlacedObjects()) {
            if (!object) continue;
            const AssetInfo& info = object->GetComponent<PlacedAsset>()->info;
            const Ref<Crop> crop = object->GetComponent<Crop>();
            const char* growth = !crop || !crop->isActivated ? "" : crop->isGrowing ? "grows" : "dry";
            seen.insert(fmt::format("{} {} {:.0f},{:.0f} {}", info.positionId, info.id, object->transform.Position().x,
                                    object->transform.Position().z, growth));
        }
        for (const Ref<AnimalShelter>& shed : World::Get().FindAll<AnimalShelter>()) {
            const bool isFed = shed->GetFeedStatus() == AnimalShelter::FeedStatus::FED;
            seen.insert(fmt::format("shed {} {}", shed->shelterId, isFed ? "fed" : "hungry"));
        }
        for (const char* building : {"hnsh", "sw"}) {
            const Vec3 place = Placed(building)->transform().Position();
            seen.insert(fmt::format("{} {:.0f},{:.0f}", building, place.x, place.z));
        }
        const Ref<StorageStructure> well = StorageStructManager::FindStructure("sw");
        const bool isFull = well->GetCollectedAmount() * 4 > well->GetCapacity();
        seen.insert(fmt::format("{} {} wells", well->GetDeployedCount(), isFull ? "full" : "empty"));
        seen.insert(fmt::format("houses {}", ShHouse::instance()->housesCount));
        for (const ShRoom& room : ShHouse::GetShRooms()) seen.insert(room.maleSh + "+" + room.femaleSh);
        for (const AnimalHealth& animal : *AllAssetsData::instance()->animalHealths) {
            seen.insert(fmt::format("{} {} %", animal.asset, animal.health));
        }
        for (const AnimalFeedPause& pause : *AllAssetsData::instance()->animalFeedPauseList) {
            if (pause.paused) seen.insert(pause.asset + " grazes");
        }
        return fmt::format("{}", fmt::join(seen, "\n"));
    }
    /// What `Shown` returns after the farm's data were reloaded from the server.
    std::string Kept() {
        LoadGameData::instance()->ReloadGameData(false);
        host.Advance(3s);
        World::Get().LoadScene("GameScene");
        host.Frames(3);
        host.Advance(8s);
        return Shown();
    }
};

struct FarmAction {
    const char* what;
    const char* request;
    std::function<void()> act;
};

TEST_F(OutageTest, TheGameFindsOutWhatHasBecomeOfEachAction) {
    for (const char* asset : {"cfbd", "sw", "house"}) host.SetBalance(asset, 5);
    const auto plot = [](const char* land, State state) { return Find(land, state); };
    const auto well = [] { return StorageStructManager::FindStructure("sw")->Info(); };
    const FarmAction actions[] = {
        {"place", "POST */positions", [&] { PlaceBed(); }},
        {"move", "PUT */positions", [&] { Move(Placed("cfbd")); }},
        {"move a shed", "PUT */positions", [&] { Move(Placed("hnsh")); }},
        {"move a well", "PUT */positions", [&] { Move(Placed("sw")); }},
        {"send back", "POST */positions/remove", [&] { harvale::Run(Placed("cfbd")->Saving()->SendToBarn()); }},
        {"add a unit", "POST */positions", [&] { StorageStructManager::DeployStructure(well()); }},
        {"take a unit back", "POST */positions/remove", [&] { StorageStructManager::RemoveStructure(well()); }},
        {"collect", "POST */collect_asset",
         [] { StorageStructManager::FindStructure("sw")->RequestCollectResources(); }},
        {"build on", "POST */positions", [] { ShHouse::instance()->PlaceHouse(); }},
        {"sow", "POST */crop_seeding",
         [&] {
             if (const Ref<Crop> field = plot("scl", State::Empty)) field->Sow(CropType::cornCrop);
         }},
        {"water", "POST */land_watering",
         [&] {
             if (const Ref<Crop> field = plot("fcl", State::Dry)) field->WaterCrop();
         }},
        {"harvest", "POST */land_crop_harvesting",
         [&] {
             if (const Ref<Crop> field = plot("fcl", State::Ripe)) field->SelectCrop();
         }},
        {"pick", "POST */tree_crop_harvesting",
         [&] {
             if (const Ref<Crop> tree = plot("at", State::Ripe)) tree->SelectCrop();
         }},
        {"feed", "POST */animal_feed", [] { AnimalShelter::Find(1)->FeedAll(); }},
        {"restore", "POST */animal_health_restore",
         [] {
             const RestoreAnimalUniqueData pig{.asset_id = "spky", .health = 62, .restored_health = 100, .count = 1};
             harvale::Run(RestoreAnimalData::instance()->StartAnimalHealthRestore(pig));
         }},
        {"graze", "POST */feed_pause", [&] { SendToGraze("rr"); }},
        {"move out", "POST */sh/remove", [] { harvale::Run(ShHouse::instance()->RemoveShRoom(1, "chi", true)); }},
    };
    for (const FarmAction& action : actions) {
        SCOPED_TRACE(action.what);
        const std::string before = Shown();
        host.server.DropReply(action.request);
        host.server.Drop("GET *", 0);
        action.act();
        DoChores();
        host.Advance(4s);
        host.server.ClearFaults();
        host.Advance(120s);
        const std::string after = Shown();
        EXPECT_NE(after, before) << "the order has arrived";
        EXPECT_EQ(after, Kept());
    }
}

TEST_F(OutageTest, AnOlderListDoesNotTellWhatBecameOfALaterAction) {
    const std::string before = Shown(), list = "GET */land_crops_status";
    host.server.DropReply("POST */crop_seeding");
    host.server.Hold(list);
    Find("scl", State::Empty)->Sow(CropType::cornCrop);
    DoChores();
    host.Advance(2s);
    host.server.DropReply("POST */land_watering");
    host.server.Drop(list);
    Find("fcl", State::Dry)->WaterCrop();
    DoChores();
    host.Advance(2s);
    host.Release(list);
    host.Advance(70s);
    EXPECT_NE(Shown(), before);
    EXPECT_EQ(Shown(), Kept());
}

TEST_F(OutageTest, NothingIsPlacedTwice) {
    host.SetBalance("cfbd", 5);
    const size_t before = AllAssetsData::instance()->GetSpecificAssetsDataOnLand("cfbd").size();
    host.server.DropReply("POST */positions");
    host.server.Drop("GET *", 0);
    PlaceBed();
    host.Advance(2s);
    EXPECT_EQ(AllAssetsData::instance()->GetSpecificAssetsDataOnLand("cfbd").size(), before) << "nobody knows";
    PlaceBed();
    host.Advance(2s);
    EXPECT_EQ(CountRequests("POST", "positions"), 1) << "it waits for the list";
    host.server.ClearFaults();
    PlaceBed();
    host.Advance(2s);
    EXPECT_EQ(CountRequests("POST", "positions"), 1) << "the first one stands after all";
    EXPECT_EQ(AllAssetsData::instance()->GetSpecificAssetsDataOnLand("cfbd").size(), before + 1);
    EXPECT_EQ(host.server.Balance("cfbd"), 4);
}

TEST_F(OutageTest, AnAnswerAboutSomethingElseIsNone) {
    const auto moveIn = [] { harvale::Run(ShHouse::instance()->AddShRoom(2, "ss", true)); };
    const struct {
        const char *request, *data;
        std::function<void()> act;
    } rows[] = {
        {"POST */crop_seeding", "{}", [] { Find("scl", State::Empty)->Sow(CropType::cornCrop); }},
        {"POST */crop_seeding", R"({"landCrop":{"id":0}})", [] { Find("scl", State::Empty)->Sow(CropType::cornCrop); }},
        {"POST */animal_feed", "{}", [] { AnimalShelter::Find(1)->FeedAll(); }},
        {"POST */animal_feed", R"({"animalFeed":{"id":9,"shed":2}})", [] { AnimalShelter::Find(1)->FeedAll(); }},
        {"POST */positions", R"({"position":{"id":0}})", [this] { PlaceBed(); }},
        {"POST */sh/add", R"({"room":{"roomNo":3,"maleSh":"ss"}})", moveIn},
        {"POST */sh/add", R"({"room":{"roomNo":"two","maleSh":"ss"}})", moveIn},
    };
    host.SetBalance("cfbd", 5);
    const std::string before = Shown();
    for (const auto& row : rows) {
        host.server.Answer(row.request, row.data);
        row.act();
        DoChores();
        host.Advance(4s);
        EXPECT_EQ(Shown(), before) << row.data;
    }
}

}  // namespace
}  // namespace harvale
