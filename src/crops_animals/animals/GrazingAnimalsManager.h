#pragma once
/// Shows the animals that graze instead of waiting in their sheds: up to two models of a kind, as far as the player has
/// so many.

#include <map>
#include <string>

#include "crops_animals/animals/AnimalAnim.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class GrazingAnimalsManager : public SingletonMono<GrazingAnimalsManager> {
    HARVALE_COMPONENT(GrazingAnimalsManager)
public:
    /// Shows one more model of that kind. False when there is no room for it, or the player has no further animal.
    bool AddAnimal(const std::string& assetId);
    /// Removes all models of that kind.
    void RemoveAnimal(const std::string& assetId);
    size_t CountModels() const;

protected:
    void OnStart() override;

private:
    struct Shown {
        Ref<GameObject> model;
        size_t point = 0;  // index of the point where the animal has begun
    };
    void LetOut();
    size_t ChoosePoint() const;

    int maxAnimalCount = 8, maxModelsPerAnimal = 2;
    Needed<GameObject> walkPoints;
    std::vector<Ref<WalkPoint>> points;
    std::map<std::string, std::vector<Shown>> animalModels;  // by asset
};

}  // namespace harvale
