#pragma once
/// The end of a round comes while the player still hammers. His last blow would begin the next round, or close what he
/// hasn't read yet: so neither presses nor keys reach the buttons of a result that has only just appeared.
///
///     "Frame": {"DeafAtFirst": {}}
///
/// It stands on what lies before the shade, which takes those presses from the rest of the screen.

#include "engine/scene/Component.h"

namespace harvale {

class DeafAtFirst : public Component {
    HARVALE_COMPONENT(DeafAtFirst)
protected:
    void OnEnable() override { StartRoutine(Wait()); }

private:
    Routine Wait();
};

}  // namespace harvale
