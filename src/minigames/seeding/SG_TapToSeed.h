#pragma once
/// Tells a short tap, which drops a seed, from everything else that a finger does. Switched on while a round is played.

#include "engine/scene/Singletons.h"

namespace harvale {

class SG_TapToSeed : public SingletonMono<SG_TapToSeed> {
    HARVALE_COMPONENT(SG_TapToSeed)
protected:
    void OnFrame() override;

private:
    void Begin();
    void Hold();
    void End();

    double totalDownTime = 0;    // when the press began
    double lastTouchTime = -10;  // of the last seed
    bool clicking = false;       // the press may still be a tap
    Vec2 touchPosition{0};       // where it began
};

}  // namespace harvale
