#pragma once
/// Warns the player once when he has mills of his own and little power left for them.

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
