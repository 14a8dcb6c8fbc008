#include "farm/older/OlderHandlers.h"

#include <algorithm>

#include "farm/older/ObjectMoveHandler.h"
#include "farm/scene/FarmSetup.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(OlderHandlers, Component, assets)

void OlderHandlers::OnStart() {
    Listen(FarmSetup::onFarmLoaded, [this] { AddMoveHandlers(); });
}

void OlderHandlers::AddMoveHandlers() const {
    const std::vector<Ref<DragRotHandler>> objects = World::Get().FindAll<DragRotHandler>();
    for (const std::string& asset : assets) {
        const auto first =
            std::ranges::find_if(objects, [&](const auto& object) { return object->Info().id == asset; });
        if (first != objects.end()) (*first)->object().GetOrAddComponent<ObjectMoveHandler>();
    }
}

}  // namespace harvale
