#pragma once
/// Drops a seed at a short tap; ignores long presses and drags. Enabled only while a round is played.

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
    double lastTouchTime = -10;  // when the last seed was dropped
    bool clicking = false;       // the press may still be a tap
    Vec2 touchPosition{0};       // where the press began
};

}  // namespace harvale
