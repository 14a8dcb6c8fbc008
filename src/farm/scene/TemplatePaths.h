#pragma once
/// Finds what an asset looks like on a farm:
///
///     const Ref<GameObject> land = TemplatePaths::instance()->GetTemplateObject("ocl", false);
///     if (land) GameObject::Clone(*land, place, {1, 0, 0, 0}, farm);

#include <string>
#include <string_view>

#include "engine/scene/Singletons.h"

namespace harvale {

class TemplatePaths : public SingletonDestroy<TemplatePaths> {
    HARVALE_COMPONENT(TemplatePaths)
public:
    /// On visited farms the same objects come without anything that the player could do with them. None for an asset
    /// that never stands on a farm. The superhero house has one for each level: "house0" to "house3".
    Ref<GameObject> GetTemplateObject(std::string_view assetId, bool isCoFarmVisit);

private:
    std::string farmTemplatePath = "farm/templates/";
    std::string coFarmTemplatePath = "farm/templates/CoPlayerStructures/";
};

}  // namespace harvale
