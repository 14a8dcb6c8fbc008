#pragma once
/// What happens when the hook touches a fish: it bites, or the bait is too small for it.

#include "engine/scene/Singletons.h"

namespace harvale {

class FishAi;

class GrabFishing : public SingletonDestroy<GrabFishing> {
    HARVALE_COMPONENT(GrabFishing)
public:
    int baitLevel = 1;  ///< the highest level of fish that bites

protected:
    void OnTriggerEnter(Component& collider) override;

private:
    void Refuse(int fishLevel);
    void Catch(FishAi& fish, int fishLevel);

    Ref<GameObject> hookFishEnd;  ///< holds the mouth of a caught fish
};

}  // namespace harvale
