#include "server/records/Farm.h"

#include "core/ports/PracticeFarm.h"
#include "core/ports/ShownFarm.h"
#include "server/records/FarmDetails.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

Response CreatedPosition() {
    return Response::Success("Create object position success!");
}

ResponseOf<ObjPosition> PlaceOnPracticeFarm(int objectId, const std::string& position) {
    const ObjPosition placed{.position = position, .objId = objectId};
    practiceFarmPort.placeOnPracticeFarm(placed);
    return {CreatedPosition(), placed};
}

}  // namespace

// --- The farm --------------------------------------------------------------------------------------------------------

Reply<Farm> HV_Requests::GetFarm() {
    return Ask<Farm>(
        Get(HV_Api::farmUrl),
        {.payload = "data.farm", .success = "Get farm data success!", .missingPayload = "No farm data found!"});
}

Reply<Farm> HV_Requests::CreateFarm(const std::string& lat, const std::string& lng, const std::string& name,
                                    const std::string& description) {
    return Ask<Farm>(
        Post(HV_Api::farmUrl, {{"lat", lat}, {"lng", lng}, {"name", name}, {"description", description}}),
        {.payload = "data.farm", .success = "Get farm data success!", .missingPayload = "No farm data found!"});
}

Reply<Farm> HV_Requests::UpdateFarm(const std::string& name, const std::string& description) {
    return Ask<Farm>(Put(HV_Api::farmUrl, {{"name", name}, {"description", description}}),
                     {.payload = "data.farm",
                      .success = "Updated farm data successfully",
                      .missingPayload = "Not able to Update farm data successfully"});
}

Reply<FarmDetails> HV_Requests::GetFarmDetails(int farmId) {
    return Ask<FarmDetails>(Get(HV_Api::getFarmDetailsUrl.With(farmId)),
                            {.success = "Get farm details success!", .missingPayload = "No farm details found!"});
}

ListReply<Farm> HV_Requests::SearchFarmByLoc(double lat, double lng) {
    return Ask<std::vector<Farm>>(Get(HV_Api::searchFarmByLocUrl.Query({{"lat", lat}, {"lng", lng}})),
                                  {.list = "farms",
                                   .success = "Get searched farms data success!",
                                   .missingPayload = "No searched farms data found!"});
}

ListReply<Farm> HV_Requests::SearchFarmByCode(const std::string& code) {
    return Ask<std::vector<Farm>>(Get(HV_Api::searchFarmByCodeUrl.Query({{"code", code}})),
                                  {.list = "farms",
                                   .success = "Get searched farms data success!",
                                   .missingPayload = "No searched farms data found!"});
}

Reply<Farm> HV_Requests::SetFarmName(const std::string& farmName) {
    return Ask<Farm>(
        Post(HV_Api::addFarmNameUrl, {{"name", farmName}}),
        {.payload = "data.farm", .success = "Farm name adding success!", .missingPayload = "Farm name adding failed"});
}

// --- What the player owns and where it stands ------------------------------------------------------------------------

Reply<PlayerAssets> HV_Requests::GetAssets() {
    return Ask<PlayerAssets>(Get(HV_Api::getPlayerAssetsUrl), {.success = "Get assets success!"});
}

Reply<AssetObjects> HV_Requests::GetObjectsList() {
    return Ask<AssetObjects>(Get(HV_Api::getObjectsListUrl), {.mayBeNull = false, .success = "Get objects success!"});
}

Reply<ObjPositions> HV_Requests::GetObjPositions() {
    return Ask<ObjPositions>(Get(HV_Api::objPositionsUrl),
                             {.mayBeNull = false, .success = "Get object positions success!"});
}

/// Sends nothing for a visited farm, where nothing can be placed, nor for the practice farm, which the server doesn't
/// know.
Reply<ObjPosition> HV_Requests::CreateObjPosition(int objectId, const std::string& position) {
    if (shownFarm == FarmType::ROSE_FARM) return Answer(PlaceOnPracticeFarm(objectId, position));
    if (shownFarm == FarmType::COPLAYER_FARM) return Answer(ResponseOf<ObjPosition>());
    return Ask<ObjPosition>(Post(HV_Api::objPositionsUrl, {{"objId", objectId}, {"position", position}}),
                            {.payload = "data.position", .success = CreatedPosition().statusMessage});
}

Reply<ObjPosition> HV_Requests::UpdateObjPosition(int positionId, const std::string& position) {
    return Ask<ObjPosition>(Put(HV_Api::objPositionsUrl, {{"positionId", positionId}, {"position", position}}),
                            {.payload = "data.position", .success = "Update object position success!"});
}

Reply<ObjPositions> HV_Requests::UpdateAllObjPosition(const std::vector<NewGridPosition>& newGridPositions) {
    return Ask<ObjPositions>(PutJson(HV_Api::objPositionsV2Url, Encode(newGridPositions).ToJson()),
                             {.success = "Update all object position success!"});
}

Task<Response> HV_Requests::DeleteObjPosition(int positionId) {
    return Ask(Post(HV_Api::objPositionDeleteUrl, {{"positionId", positionId}}),
               {.success = "Delete object position success!"});
}

}  // namespace harvale
