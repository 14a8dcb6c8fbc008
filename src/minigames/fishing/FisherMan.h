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
    /// 0 none, 1 a small fish, 2 a medium one: the next larger fish then bite, too.
    void BaitChange(int level);

private:
    Ref<ModelView> baitObject;        ///< the hook, with the bait as a part of it
    std::vector<Color> baitMaterial;  ///< by level
};

}  // namespace harvale
