// Sown, watered, harvested: a field and a tree of the own farm, as the player sees them.

#include "crops_animals/crops/Crop.h"

#include <gmock/gmock.h>

#include "engine/scene/World.h"
#include "farm/scene/GameManager.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

using localserver::Fault;
using State = Crop::State;

const std::string toast = "PopupPanel.notificationDialogueMsg";

class CropTest : public testing::Test {
protected:
    CropTest() : host({.hasSession = true}) { GoToFarm(); }

    void GoToFarm() {
        host.UntilScene("GameScene");
        host.Advance(5s);
        host.server.ForgetRequests();
    }
    /// Of that land or tree, in that state; none when there is none.
    static Ref<Crop> Find(const std::string& assetId, State state) {
        for (const Ref<Crop>& plot : World::Get().FindAll<Crop>()) {
            if (plot->Info().id == assetId && plot->GetState() == state) return plot;
        }
        return {};
    }
    static std::string At(const Ref<Crop>& plot) { return "object:" + std::to_string(plot->Info().positionId); }
    void Until(const Ref<Crop>& plot, State state) {
        for (int i = 0; i < 150 && plot->GetState() != state; ++i) host.Advance(100ms);
        EXPECT_EQ(plot->GetState(), state);
    }
    /// Taps the plot, and drags a tool of its card over it.
    void Use(const std::string& tool, const Ref<Crop>& plot) {
        GameManager::instance()->FocusCameraPos(plot->transform().Position(), true);
        host.Advance(2s);
        host.Tap(At(plot));
        host.Advance(1s);
        host.Drag("text:" + tool, At(plot));
        host.Frames(2);
    }
    static std::string BalanceOf(const std::string& asset) {
        const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
        return fmt::format("{} + {}", catalogue->GetAvailableBal(asset), catalogue->GetLockedBal(asset));
    }

    static std::string ShownModel(const Ref<Crop>& plot) {
        for (const char* holder : {"DefaultCropHolder", "CarrotCropHolder"}) {
            const Ref<GameObject> models = plot->object().Find(holder);
            for (size_t i = 0; models && i < models->ChildCount(); ++i) {
                if (models->Child(i)->IsActive()) return models->Child(i)->name();
            }
        }
        return "";
    }
    int CountRequests(const std::string& path) const {
        int count = 0;
        for (const auto& request : host.server.Requests()) count += request.path.ends_with(path);
        return count;
    }

    TestHost host;
};

TEST_F(CropTest, AFieldGoesRoundFromHarvestToHarvest) {
    const Ref<Crop> field = Find("fcl", State::Ripe);
    host.server.SetBalance("water", 200);
    ASSERT_EQ(BalanceOf("cos"), "120 + 0");

    Use("Sickle", field);
    EXPECT_EQ(field->GetState(), State::Harvesting);
    Until(field, State::Empty);
    EXPECT_FALSE(field->isActivated);

    Use("Corn", field);
    EXPECT_EQ(SpendableAmount("cos"), 120 - 12 * 4) << "a large field counts as twelve";
    EXPECT_EQ(BalanceOf("cos"), "120 + 0") << "the farmer still walks";
    Until(field, State::Dry);
    EXPECT_EQ(BalanceOf("cos"), "72 + 48");

    Use("Water", field);
    Until(field, State::Growing);
    World::Get().Frame(0.6 * 2 * 3600);
    host.Advance(1s);
    EXPECT_EQ(ShownModel(field), "Half");
    EXPECT_NEAR(field->Timer().GetRemainingTimeInSec(), 48 * 60, 5);
    World::Get().Frame(0.4 * 2 * 3600);
    host.Advance(1s);
    EXPECT_EQ(field->GetState(), State::Ripe);
    EXPECT_EQ(ShownModel(field), "Ripe");

    EXPECT_EQ(CountRequests("crop_seeding"), 1);
    EXPECT_EQ(CountRequests("land_watering"), 1);
    EXPECT_EQ(CountRequests("land_crop_harvesting"), 1);
}

}  // namespace
}  // namespace harvale
