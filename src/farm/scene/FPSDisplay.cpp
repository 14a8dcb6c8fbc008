#include "farm/scene/FPSDisplay.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FPSDisplay, Component, label)

void FPSDisplay::OnFrame() {
    deltaTime += (Clock::Get().UnscaledFrameSeconds() - deltaTime) * 0.1F;
    if (deltaTime > 0) label->SetText(fmt::format("{:.1f} ms ({:.0f} fps)", deltaTime * 1000, 1 / deltaTime));
}

}  // namespace harvale
