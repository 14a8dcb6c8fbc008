#pragma once
/// Removes its object once the effect on it, and all below it, has ended: {"AutoDistruct": {"OnlyDeactivate": true}}
/// hides it instead, to be played again.

#include "engine/scene/Component.h"

namespace harvale {

class AutoDistruct : public Component {
    HARVALE_COMPONENT(AutoDistruct)
public:
    bool OnlyDeactivate = false;

protected:
    void OnEnable() override;

private:
    Routine CheckIfAlive();
};

}  // namespace harvale
