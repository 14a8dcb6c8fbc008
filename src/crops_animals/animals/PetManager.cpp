#include "crops_animals/animals/PetManager.h"

#include "core/constants/StoredSettingsConst.h"
#include "crops_animals/animals/Pet.h"
#include "engine/base/Random.h"
#include "engine/host/Services.h"
#include "engine/scene/SceneFile.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PetManager, Component, petTemplates, farmer, spawnPoint)

/// The stored pet, or a random one if that is missing or unknown.
size_t PetManager::SelectedPet() const {
    const int stored = Services::Settings().GetInteger(StoredSettingsConst::SELECTED_PET, -1);
    if (stored >= 0 && size_t(stored) < petTemplates.size()) return size_t(stored);
    const int chosen = int(Random::Shared().IndexOf(petTemplates));
    Services::Settings().SetInteger(StoredSettingsConst::SELECTED_PET, chosen);
    return size_t(chosen);
}

void PetManager::OnStart() {
    const size_t selected = SelectedPet();
    const Ref<Pet> pet = SceneFile::Make("crops_animals/animals/Pet", Ref<GameObject>(object()))->GetComponent<Pet>();
    SceneFile::Make("farm/animals/" + petTemplates[selected], Ref<GameObject>(pet->object()));
    pet->petType = Pet::PetType(selected);
    pet->farmer = farmer;
    pet->transform().SetPosition(spawnPoint->transform.Position());
    pet->transform().SetRotation(spawnPoint->transform.Rotation());
}

}  // namespace harvale
