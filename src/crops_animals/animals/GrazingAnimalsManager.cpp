#include "crops_animals/animals/GrazingAnimalsManager.h"

#include "core/ports/ShownFarm.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneFile.h"
#include "engine/text/Numbers.h"
#include "server/records/Animals.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrazingAnimalsManager, Component, maxAnimalCount, maxModelsPerAnimal, walkPoints)

void GrazingAnimalsManager::OnStart() {
    points = walkPoints->GetComponentsInChildren<WalkPoint>();
    if (shownFarm == FarmType::COPLAYER_FARM) return;  // the catalogue still lists the player's own
    LetOut();
    Listen(AllAssetsData::instance()->onGrazingChanged, [this](const std::string& assetId, bool isGrazing) {
        isGrazing ? void(AddAnimal(assetId)) : RemoveAnimal(assetId);
    });
}

/// Shows one model of each grazing kind, then further ones, but these only if the last kind in the list grazes.
void GrazingAnimalsManager::LetOut() {
    const SharedList<AnimalFeedPause> pauses = AllAssetsData::instance()->animalFeedPauseList;
    bool hasRoom = true;
    while (hasRoom && !pauses->empty()) {
        const size_t before = CountModels();
        for (const AnimalFeedPause& pause : *pauses) {
            if (pause.paused) AddAnimal(pause.asset);
        }
        hasRoom = pauses->back().paused && CountModels() > before;
    }
}

bool GrazingAnimalsManager::AddAnimal(const std::string& assetId) {
    std::vector<Shown>& kind = animalModels[assetId];
    const int64_t most =
        std::min(int64_t(maxModelsPerAnimal), Truncate(AllAssetsData::instance()->GetAvailableBal(assetId)));
    if (CountModels() >= size_t(maxAnimalCount) || int64_t(kind.size()) >= most) return false;
    const Ref<GameObject> model = SceneFile::Make("farm/animals/" + assetId, Ref<GameObject>(object().parent()));
    if (!model) return false;
    const size_t point = ChoosePoint();
    model->GetOrAddComponent<AnimalAnim>()->SetMovingPath(points, point);
    kind.push_back({model, point});
    return true;
}

void GrazingAnimalsManager::RemoveAnimal(const std::string& assetId) {
    for (const Shown& shown : animalModels[assetId]) GameObject::Destroy(shown.model);
    animalModels.erase(assetId);
}

size_t GrazingAnimalsManager::CountModels() const {
    size_t count = 0;
    for (const auto& [assetId, kind] : animalModels) count += kind.size();
    return count;
}

/// A random one of the free points at which the fewest animals have begun their round. Never the last point.
size_t GrazingAnimalsManager::ChoosePoint() const {
    std::vector<int> uses(points.size() - 1);
    for (const auto& [assetId, kind] : animalModels) {
        for (const Shown& shown : kind) ++uses[shown.point];
    }
    for (size_t i = 0; i < uses.size(); ++i) {
        if (points[i]->guest) uses[i] += maxAnimalCount;
    }
    const int least = *std::min_element(uses.begin(), uses.end());
    std::vector<size_t> free;
    for (size_t i = 0; i < uses.size(); ++i) {
        if (uses[i] == least) free.push_back(i);
    }
    return free[Random::Shared().IndexOf(free)];
}

}  // namespace harvale
