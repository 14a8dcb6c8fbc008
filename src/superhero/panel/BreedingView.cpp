#include "superhero/panel/BreedingView.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"
#include "superhero/house/EggTable.h"

namespace harvale {
namespace {

std::string NameOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    return asset ? asset->name : assetId;
}

void ShowAsset(const std::string& assetId, const Ref<Image>& image) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    ImageLoadHelper::LoadImage(asset ? asset->image : "", image, 0, true);
}

}  // namespace

std::string TypeText(std::string type) {
    std::erase(type, '_');
    return type;
}

std::string PairText(const Breedings& breeding) {
    return fmt::format("{} X {}", NameOf(breeding.maleAsset), NameOf(breeding.femaleAsset));
}

std::string BabyText(const Breedings& breeding) {
    return breeding.babyAsset.empty() ? TypeText(breeding.type) : NameOf(breeding.babyAsset);
}

void ShowPair(const Breedings& breeding, const PairImages& images) {
    const bool hasBaby = !breeding.babyAsset.empty();
    ShowAsset(breeding.maleAsset, images.male);
    ShowAsset(breeding.femaleAsset, images.female);
    images.egg->object().SetActive(!hasBaby);
    images.baby->object().SetActive(hasBaby);
    if (hasBaby)
        ShowAsset(breeding.babyAsset, images.baby);
    else
        ImageLoadHelper::LoadImage(GetBabyItemDetails(breeding.maleAsset, breeding.femaleAsset).eggImg, images.egg);
}

std::vector<Breedings> InCardOrder(const std::vector<Breedings>& breedings) {
    std::vector<Breedings> cards;
    for (const Breedings& breeding : breedings) {
        const bool goesOn = breeding.endedAt.empty() && !cards.empty();
        cards.insert(goesOn ? cards.begin() + 1 : cards.end(), breeding);
    }
    return cards;
}

}  // namespace harvale
