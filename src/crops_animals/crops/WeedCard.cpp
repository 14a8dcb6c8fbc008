#include "crops_animals/crops/WeedCard.h"

#include "crops_animals/TrayAtRest.h"
#include "crops_animals/crops/CarriedTool.h"
#include "crops_animals/crops/CropHint.h"
#include "crops_animals/weeds/Weed.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WeedCard, Component, card, sickle)

void WeedCard::Open(GameObject& tapped) {
    if (!tapped.GetComponent<Weed>()->isReadyToHarvest) return;
    weed = tapped;
    card->ShowAt(weed);
    CropHint::instance()->ShowFirstTime(sickle, weed);
}

void WeedCard::ShowHowTo() {
    if (weed) CropHint::instance()->Show(sickle, weed);
}

void WeedCard::OnLateFrame() {
    if (card->IsShown() && !IsTrayAtRest() && !CarriedTool::instance()->IsCarried()) card->Hide();
}

}  // namespace harvale
