#include "production/mill/GrindingMillRow.h"

#include "core/ProgressSlider.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Text.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingMillRow, Component, millName, availableInTimeText, freeMillObj)

void GrindingMillRow::LoadMillData(const MillOffer& offer) {
    const Duration wait{int64_t(offer.mill.waitingTime) * 60'000'000};
    const std::string time = ReplaceAll(ProgressSlider::GetRemainingTime(wait), " 0s", "");
    millName->SetText(offer.farmName);
    availableInTimeText->SetText(offer.mill.waitingTime == 0 ? "Now" : "in: " + time);
    freeMillObj->SetActive(offer.isFree);
}

}  // namespace harvale
