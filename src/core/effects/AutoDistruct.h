#pragma once
/// Removes its object once its particles, and all below it, have ended: {"AutoDistruct": {"OnlyDeactivate": true}}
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
    bool IsAnyAlive() const;
};

}  // namespace harvale
