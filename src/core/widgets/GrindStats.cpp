#include "core/widgets/GrindStats.h"

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindStats, Component, statsTxt)

void GrindStats::OnFrame() {
    const Ref<ProgressSlider> bar = GetComponent<ProgressSlider>();
    if (restrict || !bar) return;
    if (bar->isInitiated()) return statsTxt->SetText(bar->GetRemainingSeconds() + " left");
    if (bar->GetProgress() < 1) return;
    statsTxt->SetText("Completed");
    restrict = true;
}

}  // namespace harvale
