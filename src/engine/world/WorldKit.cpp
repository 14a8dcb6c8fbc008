#include "engine/world/WorldKit.h"

namespace harvale {
namespace {

std::unique_ptr<ModelLibrary> models;

}  // namespace

ModelLibrary& WorldKit::Models() {
    if (!models) models.reset(new ModelLibrary(ModelLibrary::Load("assets/models/models.json")));
    return *models;
}

void WorldKit::Free() {
    models.reset();
}

}  // namespace harvale
