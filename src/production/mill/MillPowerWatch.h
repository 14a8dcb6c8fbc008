#pragma once
/// Warns a player once whose own mills are about to run out of power.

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
