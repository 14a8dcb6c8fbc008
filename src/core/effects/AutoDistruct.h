#pragma once
/// Destroys its object once the particles on and below it have ended. {"AutoDistruct": {"OnlyDeactivate": true}} only
/// hides the object, so that it can play again.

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
