#include "economy/barn/WaitingObjects.h"

#include <optional>

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "farm/scene/FarmSetup.h"
#include "production/producers/StorageStructure.h"

namespace harvale {
namespace {

using Answer = std::optional<WaitsFor>;

Answer AskPlot(const GameObject& object) {
    const Ref<Crop> crop = object.GetComponent<Crop>();
    if (!crop) return {};
    switch (crop->GetState()) {
        case Crop::State::Empty:
            return crop->isTree ? Answer() : WaitsFor::Seeds;
        case Crop::State::Dry:
            return WaitsFor::Water;
        case Crop::State::Ripe:
            return WaitsFor::Harvest;
        default:
            return {};
    }
}

Answer AskProducer(const GameObject& object) {
    const Ref<StorageStructure> producer = object.GetComponent<StorageStructure>();
    const bool isWaiting = producer && producer->IsFull() && !producer->IsCollectingResources();
    return isWaiting ? Answer(WaitsFor::Collecting) : Answer();
}

Answer AskShed(const GameObject& object) {
    const Ref<AnimalShelter> shed = object.GetComponent<AnimalShelter>();
    if (!shed || shed->isActivated || MinutesToNextFeeding(shed->shelterId) > 0) return {};
    return GetRequiredFeed(shed->shelterId).empty() ? Answer() : WaitsFor::Feeding;
}

}  // namespace

std::vector<WaitingObject> FindWaiting() {
    std::vector<WaitingObject> waiting;
    if (!FarmSetup::exists()) return waiting;
    const auto ask = [&](const FarmSetup::Objects& objects, Answer (*askOne)(const GameObject&)) {
        for (const Ref<GameObject>& object : objects) {
            const Answer answer = object ? askOne(*object) : Answer();
            if (answer) waiting.push_back({object, *answer});
        }
    };
    const Ref<FarmSetup> farm = FarmSetup::instance();
    ask(farm->GetPlacedObjects(), AskPlot);
    ask(farm->GetStorageObjects(), AskProducer);
    ask(farm->GetShedObjects(), AskShed);
    return waiting;
}

}  // namespace harvale
