/*
 * Reads and empties the storages and clears weeds. The storage calls first look at the shared
 * shownFarm: on the practice farm they answer from the device, elsewhere they ask the server. The
 * weed calls make no such distinction.
 */
#include "server/records/Storages.h"

#include "core/ports/PracticeFarm.h"
#include "core/ports/ShownFarm.h"
#include "server/requests/Rows.h"

namespace harvale {

// The practice farm's structures exist only on the device: nothing is sent for them.

Reply<StorageData> HV_Requests::GetStorageData() {
    if (shownFarm == FarmType::ROSE_FARM) {
        // The port's function may not be set. Then the caller gets a success with an empty
        // StorageData, not a failure.
        const auto& storages = practiceFarmPort.practiceStorages;
        return Answer(ResponseOf<StorageData>{Response::Success(), storages ? storages() : StorageData()});
    }
    return Ask<StorageData>(Get(HV_Api::storageDataUrl), {.success = "Get storage data success!"});
}

Task<Response> HV_Requests::CollectStorage(int storageId) {
    // Reports success without looking at the id or changing any storage here.
    if (shownFarm == FarmType::ROSE_FARM) return Answer(Response::Success());
    return Ask(Post(HV_Api::collectStorageUrl, {{"storageId", storageId}}), {.success = "Collect storage success!"});
}

Reply<WeedsPlacementData> HV_Requests::GetWeedPlacementData() {
    return Ask<WeedsPlacementData>(Get(HV_Api::getWeedsPlacementUrl), {.success = "Get weed placement data success!"});
}

Reply<WeedRewardsData> HV_Requests::RequestRemoveWeeds(int placedID) {
    return Ask<WeedRewardsData>(Post(HV_Api::weedsClearUrl, {{"weedPlacedId", placedID}}),
                                {.success = "Post weed clearing success!", .refusal = ""});
}

}  // namespace harvale
