// The places of farm objects on the server.

#include "core/PopupPanel.h"
#include "engine/base/ScopedFlag.h"
#include "farm/FarmPorts.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/ToolTip.h"
#include "farm/scene/FarmSetup.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"
#include "session/PositionText.h"

namespace harvale {
namespace {

/// The player may have left the farm meanwhile.
void ShowFailure(const Response& reply) {
    if (PopupPanel::exists()) PopupPanel::instance()->SetMessage(reply.statusMessage, PopupMessageType::FAILURE);
}

/// Several units stand for one solar panel or turbine, which goes by the first one's place.
bool KeepsFirstPosition(const AssetInfo& info) {
    return info.positionId != 0 && (info.id == AssetIds::SOLAR_PANEL_100W || info.id == AssetIds::WIND_TURBINE_1KW);
}

// A failure may only mean that the answer got lost, or that an earlier one did. So the stored positions have the last
// word.

using Positions = std::vector<ObjPosition>;

/// None when the server does not tell.
Task<Maybe<Positions>> AskForPositions() {
    const auto reply = co_await HV_Requests::instance()->GetObjPositions();
    co_return reply.success&& reply.result ? Maybe<Positions>(reply.result->positions) : Maybe<Positions>();
}

bool IsSamePlace(const std::string& left, const std::string& right) {
    const Position a = PositionText::Read(left), b = PositionText::Read(right);
    return std::tie(a.x, a.y, a.d) == std::tie(b.x, b.y, b.d);
}

/// The object that the server has placed without the game's knowledge.
const ObjPosition* FindUnknown(const Positions& stored, int objectId, const std::string& place) {
    const Positions& known = *AllAssetsData::instance()->assetObjPositions;
    const auto found = std::find_if(stored.begin(), stored.end(), [&](const ObjPosition& position) {
        return position.objId == objectId && !FindBy(known, &ObjPosition::id, position.id) &&
               IsSamePlace(position.position, place);
    });
    return found == stored.end() ? nullptr : &*found;
}

Task<ResponseOf<ObjPosition>> Create(int objectId, std::string place) {
    auto reply = co_await HV_Requests::instance()->CreateObjPosition(objectId, place);
    if (reply.result || !reply.isLoggedIn) co_return reply;
    if (reply.success) reply = {Response::Failure()};
    const Maybe<Positions> stored = co_await AskForPositions();
    const ObjPosition* placed = stored ? FindUnknown(*stored, objectId, place) : nullptr;
    if (placed) reply = {Response::Success(), *placed};
    co_return reply;
}

/// A refusal may bring the place that the server has kept.
Task<ResponseOf<ObjPosition>> Update(int positionId, std::string place) {
    auto reply = co_await HV_Requests::instance()->UpdateObjPosition(positionId, place);
    if (reply.result || !reply.isLoggedIn) co_return reply;
    if (reply.success) reply = {Response::Failure()};
    const Maybe<Positions> stored = co_await AskForPositions();
    const ObjPosition* kept = stored ? FindBy(*stored, &ObjPosition::id, positionId) : nullptr;
    if (kept) reply.result = *kept;
    if (kept && IsSamePlace(kept->position, place)) reply.success = true;
    co_return reply;
}

Task<bool> HasLeftFarm(int positionId) {
    const Maybe<Positions> stored = co_await AskForPositions();
    co_return stored && !FindBy(*stored, &ObjPosition::id, positionId);
}

AssetInfo WithPlace(AssetInfo info, const ObjPosition& stored) {
    const Position place = PositionText::Read(stored.position);
    info.positionId = stored.id;
    info.xPos = place.x;
    info.yPos = place.y;
    info.angle = place.d;
    return info;
}

}  // namespace

std::string DragRotHandler::PlaceText() const {
    const Vec3 place = transform().Position();
    return PositionText::Write(place.x, place.z, transform().LocalEulerAngles().y);
}

Task<> DragRotHandler::CreateObjPos() {
    const ScopedFlag saving(isSaving);
    const bool wasNew = std::exchange(isNewAsset, false);
    const AssetInfo asset = Info();
    const auto reply = co_await Create(asset.objectId, PlaceText());
    if (!reply.success) {
        ShowFailure(reply);
        if (!HasObject()) co_return;
        if (wasNew)
            GameObject::Destroy(Ref<GameObject>(object()));
        else
            ReturnToStoredPlace();
        co_return;
    }
    const AssetInfo stored = WithPlace(asset, *reply.result);
    AllAssetsData::instance()->AddNewDeployedAsset(stored);
    if (HasObject()) {
        if (!KeepsFirstPosition(asset)) Info() = stored;
        if (wasNew && FarmSetup::exists()) FarmSetup::instance()->AddPlacedObjectToList(object());
    }
    farmScenePorts->onObjectPlaced.Raise(stored);
}

Task<> DragRotHandler::UpdateObjPos() {
    const AssetInfo asset = Info();
    if (asset.positionId == 0) co_return;
    const ScopedFlag saving(isSaving);
    const auto reply = co_await Update(asset.positionId, PlaceText());
    if (reply.result) {
        const AssetInfo stored = WithPlace(asset, *reply.result);
        AllAssetsData::instance()->UpdateDeployedAsset(stored);
        if (HasObject()) Info() = stored;
    }
    if (reply.success) co_return;
    ShowFailure(reply);
    if (HasObject()) ReturnToStoredPlace();
}

Task<> DragRotHandler::DeleteObjPos() {
    const AssetInfo asset = Info();
    object().SetActive(false);
    const Response reply = co_await HV_Requests::instance()->DeleteObjPosition(asset.positionId);
    bool isGone = reply.success;
    if (!isGone && reply.isLoggedIn) isGone = co_await HasLeftFarm(asset.positionId);
    if (!isGone) {
        ShowFailure(reply);
        if (!HasObject()) co_return;
        object().SetActive(true);
        ReturnToStoredPlace();
        co_return;
    }
    AllAssetsData::instance()->RemoveUnDeployedAsset(asset);
    if (FarmSetup::exists()) FarmSetup::instance()->RemovePlacedObjectByPosId(asset.positionId);
    if (HasObject()) GameObject::Destroy(Ref<GameObject>(object()));
    ToolTip::instance()->showHintOnce("infoInventory", "Sent back to your barn!");
    farmScenePorts->onObjectSentBack.Raise(asset);
}

/// Somebody else may have taken its cells: then the nearest free ones do.
void DragRotHandler::ReturnToStoredPlace() {
    transform().SetPosition({Info().xPos, transform().Position().y, Info().yPos});
    Footprint()->Settle();
}

// --- Buildings that stand in the scene from the start ----------------------------------------------------------------

/// They go where the player has put them. A shed that the server does not know yet gets its place there with the first
/// move.
void DragRotHandler::TakeStoredPlace() {
    AssetInfo& info = Info();
    if (!Footprint() || info.id.empty() || !FarmSetup::exists()) return;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const Ref<FarmSetup> farm = FarmSetup::instance();
    const AssetObject* kind = FindBy(*catalogue->assetObjects, &AssetObject::asset, info.id);
    if (kind) info.objectId = kind->id;
    info.xPos = transform().Position().x;
    info.yPos = transform().Position().z;
    info.angle = transform().EulerAngles().y;

    const std::vector<AssetInfo>& stored = catalogue->GetAssetsDataOnLand();
    const auto own = std::find_if(stored.begin(), stored.end(), [&](const AssetInfo& place) {
        return place.id == info.id && !farm->GetStorageObjectByPosId(place.positionId);
    });
    if (own != stored.end()) {
        info.positionId = own->positionId;
        if (FarmSetup::CheckNewTerrainStatus())
            std::tie(info.xPos, info.yPos, info.angle) = std::tie(own->xPos, own->yPos, own->angle);
    }
    if (info.type == AssetType::storageStructure) farm->AddStorageObject(object());
    if (info.type == AssetType::AnimalShelter) farm->AddShedObject(object());
    ReturnToStoredPlace();
}

}  // namespace harvale
