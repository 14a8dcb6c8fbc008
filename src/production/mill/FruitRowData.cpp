#include "production/mill/FruitRowData.h"

#include "engine/text/Numbers.h"
#include "production/mill/NewGrindingManager.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FruitRowData, Component, fruitId)

void FruitRowData::OnCreate() {
    GetComponent<Toggle>()->onChanged.Add([this](bool isOn) {
        if (isOn) NewGrindingManager::instance()->OnClickCrop(fruitId);
    });
}

void FruitRowData::AssignFruitData(const std::string& cropId, const AssetDetails& shown, bool isLocked) {
    fruitId = cropId;
    const Ref<AssetCard> card = GetComponent<AssetCard>();
    card->Show(shown);
    card->ShowCount(std::to_string(Truncate(shown.availableBalance)));
    GetComponent<Toggle>()->SetInteractable(!isLocked);
    object().FindDescendant("Photo")->GetComponent<Image>()->SetGrey(isLocked);
}

}  // namespace harvale
