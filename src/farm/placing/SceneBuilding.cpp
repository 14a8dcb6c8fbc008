#include "farm/placing/SceneBuilding.h"

#include "core/ports/ShownFarm.h"
#include "farm/placing/ObjectSaving.h"
#include "farm/scene/FarmSetup.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

/// The first stored place of that asset that no other building has taken.
const AssetInfo* FindFreePlace(const std::string& assetId) {
    const Ref<FarmSetup> farm = FarmSetup::instance();
    const std::vector<AssetInfo>& stored = AllAssetsData::instance()->GetAssetsDataOnLand();
    const auto own = std::find_if(stored.begin(), stored.end(), [&](const AssetInfo& place) {
        return place.id == assetId && !farm->GetStorageObjectByPosId(place.positionId);
    });
    return own == stored.end() ? nullptr : &*own;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(SceneBuilding, Component)

void SceneBuilding::OnStart() {
    if (shownFarm == FarmType::COPLAYER_FARM) return;
    AssetInfo& info = GetComponent<PlacedAsset>()->info;
    TakeStoredPlace(info);
    Enlist(info);
    GetComponent<ObjectSaving>()->ReturnToStoredPlace();
}

/// A shed that the server does not know yet gets its place there with the first move.
void SceneBuilding::TakeStoredPlace(AssetInfo& info) const {
    const AssetObject* kind = FindBy(*AllAssetsData::instance()->assetObjects, &AssetObject::asset, info.id);
    if (kind) info.objectId = kind->id;
    info.xPos = transform().Position().x;
    info.yPos = transform().Position().z;
    info.angle = transform().EulerAngles().y;
    const AssetInfo* stored = FindFreePlace(info.id);
    if (!stored) return;
    info.positionId = stored->positionId;
    if (!FarmSetup::CheckNewTerrainStatus()) return;
    std::tie(info.xPos, info.yPos, info.angle) = std::tie(stored->xPos, stored->yPos, stored->angle);
}

void SceneBuilding::Enlist(const AssetInfo& info) const {
    const Ref<FarmSetup> farm = FarmSetup::instance();
    if (info.type == AssetType::AnimalShelter) farm->AddShedObject(object());
}

}  // namespace harvale
