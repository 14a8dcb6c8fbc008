#pragma once
/// The tractor beside the barn stands there when the farm's owner has one, and always on the practice farm.

#include "engine/scene/Singletons.h"

namespace harvale {

class TractorManager : public SingletonMono<TractorManager> {
    HARVALE_COMPONENT(TractorManager)
public:
    void CheckTractor();
    static bool IsTractorAvailable();

protected:
    void OnStart() override;

private:
    Needed<GameObject> tractorObj;
};

}  // namespace harvale
