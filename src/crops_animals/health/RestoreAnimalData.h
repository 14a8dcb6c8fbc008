#pragma once
/// What it costs to restore the health of weak animals, and the request that does it.
///
///     const Response reply = co_await RestoreAnimalData::instance()->LoadAnimalHealthList();
///     for (const RestoreAnimalUniqueData& offer : RestoreAnimalData::instance()->pAnimalHealthList) ...

#include <vector>

#include "core/Latest.h"
#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "server/Response.h"
#include "server/records/Animals.h"

namespace harvale {

class RestoreAnimalData : public SingletonDestroy<RestoreAnimalData> {
    HARVALE_COMPONENT(RestoreAnimalData)
public:
    /// One offer for each kind, the weakest first. Empty until they have been loaded.
    std::vector<RestoreAnimalUniqueData> pAnimalHealthList;
    /// They have come, or some animals have got well.
    Event<const std::vector<RestoreAnimalUniqueData>&> OnRestoreAnimalDataUpdate;

    Task<Response> LoadAnimalHealthList();
    /// All animals of that kind. The catalogue knows their new health then. Where the answer got lost, their health
    /// tells whether it was done.
    Task<Response> StartAnimalHealthRestore(RestoreAnimalUniqueData offer);

private:
    Latest loads{*this};
};

}  // namespace harvale
