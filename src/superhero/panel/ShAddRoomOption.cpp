#include "superhero/panel/ShAddRoomOption.h"

#include "core/ImageLoadHelper.h"
#include "core/effects/GrayScale.h"
#include "engine/ui/Toggle.h"
#include "session/AllAssetsData.h"
#include "superhero/panel/ShPowerDescriptions.h"
#include "superhero/panel/ShRoomsTab.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShAddRoomOption, Component, shImg, shNameTxt, shPowerDescriptionTxt, shId)

void ShAddRoomOption::OnCreate() {
    GetComponent<Toggle>()->onChanged.Add(
        [this](bool isOn) { ShRoomsTab::instance()->UpdateShRoomSelection(isOn ? shId : ""); });
}

void ShAddRoomOption::Init(const std::string& assetId) {
    shId = assetId;
    const Shared<AssetDetails> hero = AllAssetsData::instance()->GetAssetDetails(shId);
    shNameTxt->SetText(hero ? hero->name : shId);
    shPowerDescriptionTxt->SetText(std::string(ShortPowerText(shId)));
    ImageLoadHelper::LoadImage(hero ? hero->image : "", shImg, 0, true);
    GetComponent<Toggle>()->SetWithoutEvent(false);
    OnSecond();
}

void ShAddRoomOption::OnSecond() {
    const bool isThere = AllAssetsData::instance()->GetAvailableBal(shId) != 0;
    if (!isThere) GetComponent<Toggle>()->Set(false);
    GetComponent<Toggle>()->SetInteractable(isThere);
    GrayScale::SetGrayScale(object(), !isThere);
}

}  // namespace harvale
