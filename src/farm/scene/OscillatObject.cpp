#include "farm/scene/OscillatObject.h"

#include <cmath>

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(OscillatObject, Component, isoObject, pos1, pos2, speed)

void OscillatObject::OnFrame() {
    const auto share = float((std::sin(double(speed) * Clock::Get().GameSeconds()) + 1) / 2);
    isoObject->transform.SetLocalPosition(Lerp(pos1, pos2, share));
}

}  // namespace harvale
