#pragma once
/// Shows the duration of a frame, to find out what is slow.

#include "engine/ui/Graphic.h"

namespace harvale {

class FPSDisplay : public Component {
    HARVALE_COMPONENT(FPSDisplay)
protected:
    void OnFrame() override;

private:
    Needed<Text> label;
    float deltaTime = 0;  // seconds, smoothed
};

}  // namespace harvale
