#include "production/mill/GrindingMillRow.h"

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingMillRow, Component, millName, availableInTimeText, freeMillObj)

void GrindingMillRow::LoadMillData(const MillOffer& offer) {
    millName->SetText(offer.farmName);
    availableInTimeText->SetText(offer.mill.waitingTime == 0 ? "Now"
                                                             : "in: " + MinutesText(float(offer.mill.waitingTime)));
    freeMillObj->SetActive(offer.isFree);
}

}  // namespace harvale
