#include "production/older/GrindingCropCard.h"

#include "engine/text/Numbers.h"
#include "production/older/GrindingManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingCropCard, Component)

void GrindingCropCard::OnCreate() {
    GetComponent<Toggle>()->onChosen.Add([this] { GrindingManager::instance()->SelectCorp(cropId); });
}

void GrindingCropCard::Show(const AssetDetails& crop, bool isChosen) {
    cropId = crop.id;
    GetComponent<AssetCard>()->Show(crop);
    GetComponent<Toggle>()->SetWithoutEvent(isChosen);
    OnSecond();
}

void GrindingCropCard::OnSecond() {
    const double count = AllAssetsData::instance()->GetAvailableBal(cropId);
    GetComponent<AssetCard>()->ShowCount("x " + PlainNumberText(count));
}

}  // namespace harvale
