#include "server/records/Animals.h"

#include "core/ports/Session.h"
#include "server/ShowFailure.h"
#include "server/requests/Rows.h"

namespace harvale {

std::shared_ptr<AssetDetails> RestoreAnimalUniqueData::GetAssetDetails() {
    if (!details) details = sessionPort.assetDetails(asset_id);
    return details;
}

Reply<AnimalSheds> HV_Requests::GetAnimalSheds() {
    return Ask<AnimalSheds>(Get(HV_Api::animalShedsUrl), {.success = "Get all animal sheds success!"});
}

Reply<AnimalHealths> HV_Requests::GetAnimalHealths() {
    return Ask<AnimalHealths>(Get(HV_Api::getAnimalHealthsUrl), {.success = "Get all animal healths success!"});
}

Reply<AnimalFeedsList> HV_Requests::GetFeedsList() {
    return Ask<AnimalFeedsList>(Get(HV_Api::getFeedsListUrl), {.success = "Get Feeds list success!"});
}

Reply<struct AnimalFeeding> HV_Requests::AnimalFeeding(int shedId) {
    return Ask<struct AnimalFeeding>(Post(HV_Api::animalFeedingUrl, {{"shedId", shedId}}),
                                     {.success = "Feed is successful.."});
}

Reply<AnimalFeedPauseList> HV_Requests::GetAnimalFeedPauseList() {
    return Ask<AnimalFeedPauseList>(Get(HV_Api::getAnimalFeedPauseStatusUrl),
                                    {.list = "feedPauses", .success = "Get animal feed pause data success!"});
}

Reply<AnimalFeedPauseList> HV_Requests::SetAnimalFeedPause(std::string assetId, int pauseState) {
    const std::string body =
        fmt::format(R"({{ "pause" : {}, "animalAssetId" : {}}})", pauseState, JsonValue(assetId).ToJson());
    const auto reply = co_await Ask<AnimalFeedPauseList>(PostJson(HV_Api::setAnimalFeedPauseUrl, body),
                                                         {.success = "Set animal feed pause data success!"});
    if (!reply.success && reply.isLoggedIn) ShowFailure(reply);
    co_return reply;
}

ListReply<RestoreAnimalUniqueData> HV_Requests::GetRestoreAnimalHealth() {
    return Ask<std::vector<RestoreAnimalUniqueData>>(
        Get(HV_Api::getRestoreAnimalHealthUrl),
        {.decoder = Decoder::Full, .success = "Get animal health to restore success!"});
}

Task<Response> HV_Requests::StartAnimalHealthRestore(const std::string& assetId, int quantity) {
    return Ask(Post(HV_Api::restoreAnimalHealthUrl, {{"asset_id", assetId}, {"quantity", quantity}}),
               {.success = "Animal health restore success!"});
}

ListReply<AnimalHealthData> HV_Requests::GetAnimalHealthHistory(int page, int limit) {
    return Ask<std::vector<AnimalHealthData>>(
        Get(HV_Api::getAnimalHealthHistoryUrl.Query({{"page", page}, {"limit", limit}})),
        {.list = "history",
         .success = "Get animal health history data success!",
         .missingPayload = "No animal health history data found!"});
}

}  // namespace harvale
