#include "engine/world/WorldKit.h"

#include "engine/base/Log.h"
#include "engine/paint/Picture.h"

namespace harvale {
namespace {

std::unique_ptr<ModelLibrary> models;
std::unordered_map<std::string, std::shared_ptr<const Picture>> surfaces;

std::shared_ptr<const Picture> LoadSurface(const std::string& name) {
    std::optional<Bitmap> bitmap = Bitmap::Load(fmt::format("assets/surfaces/{}.png", name));
    if (bitmap) return Picture::FromBitmap(std::move(*bitmap), {.isRepeated = true, .hasMipmaps = true});
    Log::Error("There is no surface {}", name);
    return nullptr;
}

}  // namespace

ModelLibrary& WorldKit::Models() {
    if (!models) models.reset(new ModelLibrary(ModelLibrary::Load("assets/models/models.json")));
    return *models;
}

std::shared_ptr<const Picture> WorldKit::Surface(const std::string& name) {
    const auto known = surfaces.find(name);
    return known != surfaces.end() ? known->second : surfaces[name] = LoadSurface(name);
}

void WorldKit::Free() {
    surfaces.clear();
    models.reset();
}

}  // namespace harvale
