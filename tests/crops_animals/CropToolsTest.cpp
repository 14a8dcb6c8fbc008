// The tools of the card over a plot, and the tractor.

#include "crops_animals/crops/CropTools.h"

#include <gmock/gmock.h>

#include "crops_animals/CropsTest.h"
#include "crops_animals/crops/CropDetailedPanel.h"
#include "crops_animals/crops/TractorQueue.h"

namespace harvale {
namespace {

class CropToolsTest : public CropsTest {
protected:
    std::vector<Ref<Crop>> FindAll(State state, bool isTree = false) {
        std::vector<Ref<Crop>> found;
        for (const Ref<Crop>& plot : World::Get().FindAll<Crop>()) {
            if (plot->GetState() == state && plot->isTree == isTree) found.push_back(plot);
        }
        return found;
    }
    /// What the server was asked to harvest, in that order.
    std::vector<std::string> Harvested() const {
        std::vector<std::string> asked;
        for (const auto& request : host.server.Requests()) {
            if (request.path.ends_with("land_crop_harvesting")) asked.push_back(request.body);
        }
        return asked;
    }
};

TEST_F(CropToolsTest, TheTractorGoesThroughItsFieldsInTheOrderOfTheDrag) {
    host.server.SetBalance("tct", 1);
    Frame(24 * 3600);
    host.server.StepTime(24h);
    const std::vector<Ref<Crop>> fields = FindAll(State::Ripe);
    ASSERT_GE(fields.size(), 4u);
    const auto ask = [&](int i) { return fmt::format("cropId={}", fields[size_t(i)]->cropId); };
    const std::vector<std::string> inOrder{ask(1), ask(0), ask(2)};

    OpenCard(fields[1]);
    CarryOver("Tractor", {fields[2], fields[1], fields[0], fields[1], fields[2]});
    EXPECT_EQ(fields[1]->GetState(), State::Harvesting);
    EXPECT_EQ(fields[0]->GetState(), State::Queued) << "one at a time";
    host.Advance(15s);
    EXPECT_EQ(Harvested(), inOrder);
    EXPECT_TRUE(AvatarTask::instance()->tasks.empty()) << "the farmer takes no part";
}

TEST_F(CropToolsTest, NeitherARefusalNorALostFieldStopsTheTractor) {
    Frame(24 * 3600);
    host.server.StepTime(24h);
    const std::vector<Ref<Crop>> fields = FindAll(State::Ripe);
    ASSERT_GE(fields.size(), 4u);
    const auto send = [](const std::vector<Ref<Crop>>& next) {
        for (const Ref<Crop>& field : next) field->EnableLoadStateForTractorHarvest();
        TractorQueue::instance()->SetCropList(next);
    };
    host.server.AddFault({.path = "*/land_crop_harvesting", .kind = Fault::Kind::Status});
    send({fields[0], fields[1], fields[2]});
    GameObject::Destroy(Ref<GameObject>(fields[1]->object()));
    host.Advance(3s);
    send({fields[3]});
    host.Advance(2s);
    EXPECT_EQ(fields[0]->GetState(), State::Ripe) << "refused";
    EXPECT_EQ(fields[2]->GetState(), State::Harvesting);
    EXPECT_EQ(fields[3]->GetState(), State::Queued) << "it joins the end";
    host.Advance(9s);
    EXPECT_EQ(fields[2]->GetState(), State::Empty);
    EXPECT_EQ(fields[3]->GetState(), State::Empty);
}

}  // namespace
}  // namespace harvale
