#pragma once
/// The fisherman's bait: it decides which fish bite, and shows on the hook.

#include <vector>

#include "engine/draw/Palette.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class ModelView;

class FisherMan : public SingletonDestroy<FisherMan> {
    HARVALE_COMPONENT(FisherMan)
public:
    /// Sets the bait: 0 for none, 1 for a small fish, 2 for a medium one. With bait, fish one size larger bite, too. In
    /// speed fishing, all fish bite.
    void BaitChange(int level);

private:
    Ref<ModelView> baitObject;        ///< the hook, with the bait as a part of it
    std::vector<Color> baitMaterial;  ///< colours of the bait, by its level
};

}  // namespace harvale
