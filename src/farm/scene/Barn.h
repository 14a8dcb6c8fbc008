#pragma once
/// The barn of the farm that is shown. Collected goods fly there:
///
///     Barn::AnimateDelivery(shed->object(), "egg", 5);

#include <string>

#include "engine/scene/Singletons.h"

namespace harvale {

class Barn : public SingletonShown<Barn> {
    HARVALE_COMPONENT(Barn)
public:
    /// Shows icons of the goods that rise from the object and fly to the barn. No balance changes. `above` lets them
    /// rise higher.
    static void AnimateDelivery(const GameObject& source, const std::string& assetId, int count, float above = 0);
};

}  // namespace harvale
