#include "production/older/GrindingCropCard.h"

#include "engine/text/Numbers.h"
#include "production/older/GrindingManager.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingCropCard, Component)

void GrindingCropCard::OnCreate() {
    GetComponent<Toggle>()->onChosen.Add([this] { GrindingManager::instance()->SelectCorp(cropId); });
}

void GrindingCropCard::Show(const AssetDetails& crop, bool isChosen) {
    cropId = crop.id;
    const Ref<AssetCard> card = GetComponent<AssetCard>();
    card->Show(crop);
    card->ShowCount("x " + PlainNumberText(crop.availableBalance));
    GetComponent<Toggle>()->SetWithoutEvent(isChosen);
}

}  // namespace harvale
