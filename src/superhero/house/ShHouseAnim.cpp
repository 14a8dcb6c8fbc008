#include "superhero/house/ShHouseAnim.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHouseAnim, Component, shHouseLevelObjects)

void ShHouseAnim::ChangeShHouseLevel(int level) {
    for (size_t i = 0; i < shHouseLevelObjects.size(); ++i) shHouseLevelObjects[i]->SetActive(int(i) == level);
}

}  // namespace harvale
