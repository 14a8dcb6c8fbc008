#pragma once
/// Warns the player once when his power runs low, if a mill of his own was free when the farm opened.

#include "engine/scene/Component.h"

namespace harvale {

class MillPowerWatch : public Component {
    HARVALE_COMPONENT(MillPowerWatch)
protected:
    void OnStart() override { StartRoutine(CheckPowerAvability()); }

private:
    Routine CheckPowerAvability();
};

}  // namespace harvale
