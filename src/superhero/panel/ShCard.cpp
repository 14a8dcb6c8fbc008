#include "superhero/panel/ShCard.h"

#include "core/ImageLoadHelper.h"
#include "core/effects/GrayScale.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShCard, Component, shImg, shNameTxt, shGenTxt, totalTxt, breedingTxt, activeTxt, shId)

std::string GenerationText(std::string generation) {
    const size_t number = generation.find_first_of("0123456789");
    if (number != std::string::npos) generation.insert(number, " ");
    return ToUpper(generation);
}

void ShCard::Init(const ShHouseManager::ShData& hero) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(hero.shId);
    shId = hero.shId;
    generation = hero.genType;
    assetName = asset ? asset->name : shId;
    ImageLoadHelper::LoadImage(asset ? asset->image : "", shImg, 0, true);
    shNameTxt->SetText(assetName);
    shGenTxt->SetText(GenerationText(generation));
    breedingTxt->SetText(std::to_string(hero.breedingCount));
    activeTxt->SetText(std::to_string(hero.activeInRoomCount));
    OnSecond();
}

void ShCard::OnSecond() {
    const double total = AllAssetsData::instance()->GetTotalBal(shId);
    totalTxt->SetText(NumberText(total));
    GrayScale::SetGrayScale(object(), total == 0);
}

}  // namespace harvale
