/*
 * Manages the rooms of superheroes and their breeding, from starting one through feeding to the
 * final acknowledgement. Calls about a running breeding carry its id in the address, and most
 * answers return only the part that changed. Two helpers adapt the data: one builds the form for
 * rooms, the other trims the list of active breedings to what its record holds.
 */
#include "server/records/Superhero.h"

#include "server/records/Farm.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

// The key tells the server which place in the room is meant: room 2 with a male gives "roomNo" 2
// and "maleSh", a female gives "femaleSh". Adding and removing share this form, so they address a
// place in the same way.
RequestFields RoomForm(int roomNo, const std::string& shId, bool isMale) {
    return {{"roomNo", roomNo}, {isMale ? "maleSh" : "femaleSh", shId}};
}

/// Replaces each superhero and baby by its id, which the records hold: the server sends the whole catalogue entry.
void ReduceAssetsToIds(JsonValue& data) {
    JsonValue* breedings = FindMember(data, "breedings");
    // Without a list of breedings the data stays untouched and goes to the decoder as it came.
    if (!breedings || !breedings->IsList()) return;
    for (JsonValue& breeding : breedings->EditItems()) {
        for (const char* name : {"maleAsset", "femaleAsset", "babyAsset"}) {
            JsonValue* asset = FindMember(breeding, name);
            // An entry such as {"id": "5", ...} becomes "5". Values that are no objects, such as a
            // plain id, are kept, so a second run changes nothing. The id is copied into a new
            // value first, because the assignment replaces the object that contains it.
            if (asset && asset->IsObject()) *asset = JsonValue((*asset)["id"]);
        }
    }
}

}  // namespace

// --- Rooms -----------------------------------------------------------------------------------------------------------

Reply<ShRooms> HV_Requests::GetShRooms() {
    return Ask<ShRooms>(Get(HV_Api::getShRoomsUrl), {.success = "Get all sh rooms success!"});
}

Reply<ShRoom> HV_Requests::AddShRoom(int roomNo, const std::string& shId, bool isMale) {
    // Only the changed room comes back, from "data.room"; the caller has to merge it into the
    // rooms it already has.
    return Ask<ShRoom>(Post(HV_Api::addShRoomUrl, RoomForm(roomNo, shId, isMale)),
                       {.payload = "data.room", .success = "Add sh room success!"});
}

Reply<ShRoom> HV_Requests::RemoveShRoom(int roomNo, const std::string& shId, bool isMale) {
    return Ask<ShRoom>(Post(HV_Api::removeShRoomUrl, RoomForm(roomNo, shId, isMale)),
                       {.payload = "data.room", .success = "Remove sh room success!"});
}

// --- Breeding --------------------------------------------------------------------------------------------------------

Reply<BreedingFeedConfig> HV_Requests::GetBreedFeedConfig() {
    return Ask<BreedingFeedConfig>(Get(HV_Api::getBreedFeedConfig), {.success = "Get breed feed config success!",
                                                                     .missingPayload = "No breed feed config found!"});
}

Reply<ActiveBreedingsList> HV_Requests::GetActiveBreedings() {
    // The ids must be in place before decoding, so the reduction is set as the prepare step.
    return Ask<ActiveBreedingsList>(Get(HV_Api::getActiveBreedingsUrl),
                                    {.prepare = ReduceAssetsToIds, .success = "Get all active breedings success!"});
}

Reply<BreedingFeedHistoryList> HV_Requests::GetBreedingFeedHistory(int breedingId) {
    // The breeding's id becomes part of the address, not a query field. A separate message covers
    // an answer without a history.
    return Ask<BreedingFeedHistoryList>(
        Get(HV_Api::getBreedingFeedingHistoryUrl.With(breedingId)),
        {.success = "Get Feeding history success!", .missingPayload = "No Feeding History found!"});
}

Reply<BreedingFeedings> HV_Requests::FeedForBreedingOfId(int breedingId) {
    // The POST has no fields: the id in the address is all that is sent, and the caller can't
    // choose an amount.
    return Ask<BreedingFeedings>(
        Post(HV_Api::feedForBreedingUrl.With(breedingId)),
        {.payload = "data.feed", .decoder = Decoder::Full, .success = "Feeding Done Successfully"});
}

Reply<Breedings> HV_Requests::BreedingFeedAcknowledgement(int breedingId) {
    return Ask<Breedings>(Post(HV_Api::breedingHatchAcknowledgeUrl.With(breedingId)),
                          {.payload = "data.breeding", .success = "Breeding done Successfully"});
}

Reply<Breedings> HV_Requests::StartNewBreeding(const std::string& maleAssetId, const std::string& femaleAssetId,
                                               const std::string& generation, double reqFeed) {
    // Builds the JSON by hand. The doubled braces print as single ones, so the three at the end
    // are the place for the feed and the closing brace. ToJson puts the quotes around the texts
    // and escapes them, which is why the pattern has none: asset A1 appears as "maleAssetId" :
    // "A1". The feed is inserted as a bare number.
    const std::string body = fmt::format(R"({{ "maleAssetId" : {}, "femaleAssetId" : {}, "type" : {}, "feed" : {}}})",
                                         JsonValue(maleAssetId).ToJson(), JsonValue(femaleAssetId).ToJson(),
                                         JsonValue(generation).ToJson(), NumberText(reqFeed));
    // The body is finished JSON, so it needs PostJson; Post takes a list of fields.
    return Ask<Breedings>(PostJson(HV_Api::startNewBreedingUrl, body),
                          {.payload = "data.breeding", .success = "New Breeding Started."});
}

}  // namespace harvale
