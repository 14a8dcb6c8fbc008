#pragma once
/// The clock tower's hands show the server's time. They move once a minute, the hour hands once an hour.

#include "engine/scene/GameObject.h"

namespace harvale {

class ClockTower : public Component {
    HARVALE_COMPONENT(ClockTower)
protected:
    void OnFrame() override;

private:
    void updateClockTower();
    /// Turns every hand of that name about the outward normal of its dial.
    void TurnHands(const std::string& name, float degrees);

    int dials = 5;
    float actualTime = 0;  // seconds to the next update
};

}  // namespace harvale
