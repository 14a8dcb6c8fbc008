#include "superhero/house/HeroView.h"

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"

namespace harvale {

std::string HeroName(const std::string& assetId) {
    const Shared<AssetDetails> hero = AllAssetsData::instance()->GetAssetDetails(assetId);
    return hero ? hero->name : assetId;
}

void ShowHero(const std::string& assetId, const Ref<Image>& image) {
    const Shared<AssetDetails> hero = AllAssetsData::instance()->GetAssetDetails(assetId);
    ImageLoadHelper::LoadImage(hero ? hero->image : "", image, 0, true);
}

}  // namespace harvale
