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
    /// The object to clone for an asset; null for assets without one, such as sheds, which the scene contains. On
    /// visited farms it is a version that the player can only look at. The superhero house has one for each level:
    /// "house0" to "house3".
    Ref<GameObject> GetTemplateObject(std::string_view assetId, bool isCoFarmVisit);

private:
    std::string farmTemplatePath = "farm/templates/";
    std::string coFarmTemplatePath = "farm/templates/CoPlayerStructures/";
};

}  // namespace harvale
