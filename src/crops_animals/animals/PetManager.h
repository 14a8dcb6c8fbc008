#pragma once
/// Chooses a pet when the player first sees the farm, and brings the same one until he signs out.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class PetManager : public Component {
    HARVALE_COMPONENT(PetManager)
protected:
    void OnStart() override;

private:
    size_t SelectedPet() const;

    std::vector<std::string> petTemplates;  // in the order of `Pet::PetType`
    Needed<GameObject> farmer, spawnPoint;
};

}  // namespace harvale
