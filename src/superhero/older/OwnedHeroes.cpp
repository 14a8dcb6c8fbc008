#include "superhero/older/OwnedHeroes.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "server/records/Animals.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/MyFundsData.h"

namespace harvale {

const char* GenerationOf(std::string_view shId) {
    if (std::ranges::count(MyFundsData::superHeros, shId)) return AssetIds::GEN_0;
    return std::ranges::count(MyFundsData::shBabies, shId) ? AssetIds::GEN_1A : AssetIds::GEN_1B;
}

bool IsMaleSh(const Asset& hero) {
    return hero.type == AssetIds::MALE_SUPERHERO || hero.type == AssetIds::MALE_SH_BABY;
}

std::vector<Asset> OwnedSh() {
    std::vector<Asset> heroes = AllAssetsData::instance()->GetShAssetList();
    std::erase_if(heroes,
                  [](const Asset& hero) { return Truncate(AllAssetsData::instance()->GetAvailableBal(hero.id)) < 1; });
    return heroes;
}

std::vector<Asset> OwnedGen0Sh(bool isMale) {
    std::vector<Asset> heroes = OwnedSh();
    std::erase_if(heroes, [isMale](const Asset& hero) {
        return GenerationOf(hero.id) != std::string_view(AssetIds::GEN_0) || IsMaleSh(hero) != isMale;
    });
    return heroes;
}

bool CheckIfSuperherosAreFed() {
    return bool(AllAssetsData::instance()->GetAnimalFeedData(AssetIds::SUPER_HERO_SHED_ID));
}

}  // namespace harvale
