#pragma once
/// Shows the model of the superhero house for its level. On visited farms, the house is nothing but this model, chosen
/// by the number of its units.

#include <vector>

#include "engine/scene/Singletons.h"

namespace harvale {

class ShHouseAnim : public SingletonMono<ShHouseAnim> {
    HARVALE_COMPONENT(ShHouseAnim)
public:
    /// A level without a model hides the house.
    void ChangeShHouseLevel(int level);

private:
    std::vector<Ref<GameObject>> shHouseLevelObjects;
};

}  // namespace harvale
