#include "superhero/house/ShHouseManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Log.h"
#include "server/records/Animals.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "superhero/house/ShHouse.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHouseManager, Component)

namespace {

/// Returns "" for a category without a generation.
std::string GenerationIn(const std::string& category) {
    if (category == AssetIds::SUPER_HERO) return AssetIds::GEN_0;
    if (category == AssetIds::SH_BABY) return AssetIds::GEN_1A;
    return category == AssetIds::SH_BABY_B ? AssetIds::GEN_1B : "";
}

int CountInRooms(const std::string& shId) {
    int count = 0;
    for (const ShRoom& room : ShHouse::GetShRooms()) count += (room.maleSh == shId) + (room.femaleSh == shId);
    return count;
}

}  // namespace

void ShHouseManager::OnStart() {
    if (shownFarm == FarmType::COPLAYER_FARM || !AllAssetsData::exists()) return;
    LoadShData();
    Listen(AllAssetsData::instance()->onBuilt, [this] { LoadShData(); });
    Listen(*ShHouse::onRoomsChanged, [this] { CountAnew(); });
    if (shownFarm != FarmType::PLAYER_FARM) return;  // the practice farm has no eggs
    Run(GetBreedFeedConfig());
    Run(orders.Invalidate());
}

void ShHouseManager::LoadShData() {
    shDatas.clear();
    for (const Asset& asset : AllAssetsData::instance()->GetShAssetList()) {
        const std::string generation = GenerationIn(asset.category);
        if (generation.empty()) {
            Log::Warning("Superhero {} belongs to no generation: \"{}\"", asset.id, asset.category);
            continue;
        }
        const bool isMale = asset.type == AssetIds::MALE_SUPERHERO || asset.type == AssetIds::MALE_SH_BABY;
        shDatas.push_back({.shId = asset.id, .genType = generation, .isMale = isMale});
    }
    CountAnew();
}

void ShHouseManager::CountAnew() {
    for (ShData& hero : shDatas) {
        hero.breedingCount = RunningBreedings(hero.shId);
        hero.activeInRoomCount = CountInRooms(hero.shId);
    }
    onHeroesChanged.Raise();
}

int ShHouseManager::RunningBreedings(const std::string& shId) const {
    return int(std::ranges::count_if(activeBreedingsList, [&](const Breedings& breeding) {
        return breeding.endedAt.empty() && (breeding.maleAsset == shId || breeding.femaleAsset == shId);
    }));
}

int ShHouseManager::GetActiveBreedingShCount() const {
    int count = 0;
    for (const ShData& hero : shDatas) count += hero.breedingCount;
    return count;
}

int ShHouseManager::GetActiveShCount() const {
    int count = 0;
    for (const ShRoom& room : ShHouse::GetShRooms()) count += !room.maleSh.empty() + !room.femaleSh.empty();
    return count;
}

std::vector<ShHouseManager::ShData> ShHouseManager::Gen0(bool isMale) const {
    std::vector<ShData> found;
    std::ranges::copy_if(shDatas, std::back_inserter(found),
                         [&](const ShData& hero) { return hero.genType == AssetIds::GEN_0 && hero.isMale == isMale; });
    return found;
}

bool ShHouseManager::CanSwitchPower(bool isOn) const {
    std::string whyNot;
    if (isOn && GetActiveShCount() == 0)
        whyNot = "No Superheros in the room, Add superheros to enable power";
    else if (!AllAssetsData::instance()->GetAnimalFeedData(AssetIds::SUPER_HERO_SHED_ID))
        whyNot = fmt::format("Superheros must be fed to turn {} powers", isOn ? "on" : "off");
    if (!whyNot.empty()) PopupPanel::ShowToast(whyNot);
    return whyNot.empty();
}

}  // namespace harvale
