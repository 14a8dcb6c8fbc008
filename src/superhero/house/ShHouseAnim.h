#pragma once
/// The looks of the superhero house: one for each level. Visited farms have only this.

#include <vector>

#include "engine/scene/Singletons.h"

namespace harvale {

class ShHouseAnim : public SingletonMono<ShHouseAnim> {
    HARVALE_COMPONENT(ShHouseAnim)
public:
    /// A level without a look hides the house.
    void ChangeShHouseLevel(int level);

private:
    std::vector<Ref<GameObject>> shHouseLevelObjects;
};

}  // namespace harvale
