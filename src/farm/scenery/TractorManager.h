#pragma once
/// The tractor beside the barn stands there only when the farm's owner has one.

#include "engine/scene/Singletons.h"

namespace harvale {

class TractorManager : public SingletonMono<TractorManager> {
    HARVALE_COMPONENT(TractorManager)
public:
    void CheckTractor();
    static bool IsTractorAvailable();

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    Needed<GameObject> tractorObj;
    uint32_t balanceHandler = 0;
};

}  // namespace harvale
