/*
 * Sends the mill, grinding and crafting calls. Each method puts its arguments into a request as
 * they come, without checking amounts or ids, and hands it to Ask together with the rules for
 * reading the answer. The methods keep no state and don't call each other, so a caller that has
 * started something asks again to see the new state.
 */
#include "server/records/Mills.h"

#include "server/records/AvailableMills.h"
#include "server/requests/Rows.h"

namespace harvale {

Reply<AvailableMills> HV_Requests::GetAvailableMills() {
    // One record holds all the mills, so this is a Reply and not a ListReply, and the row names
    // the list to read.
    return Ask<AvailableMills>(Get(HV_Api::getAvblMillsUrl), {.list = "mills", .success = "Get mills success!"});
}

Reply<CropGrinding> HV_Requests::StartGrinding(const std::string& cropAssetId, int cropAmount, int millOwnerId,
                                               const std::string& millLabel) {
    return Ask<CropGrinding>(Post(HV_Api::startGrindingUrl, {{"cropAssetId", cropAssetId},
                                                             {"cropAmount", cropAmount},
                                                             {"millOwnerId", millOwnerId},
                                                             {"millLabel", millLabel}}),
                             {.success = "start grinding success!"});
}

Reply<Grinding> HV_Requests::GetGrindings() {
    return Ask<Grinding>(Get(HV_Api::getActiveGrindsUrl), {.success = "Get grinding success!"});
}

Reply<CraftConfig> HV_Requests::GetEnergyCraftConfig() {
    return Ask<CraftConfig>(Get(HV_Api::getEnergyCraftConfigUrl), {.success = "Get energy craft config success!"});
}

Reply<BreedFeed> HV_Requests::StartBreedFeedCrafting(int breedFeedQty, const std::string& proAsset) {
    // The keys are the server's names, not those of the parameters: renaming breedFeedQty must
    // leave "totalBreedFeed" alone.
    return Ask<BreedFeed>(
        Post(HV_Api::startBreedFeedCraftingUrl, {{"totalBreedFeed", breedFeedQty}, {"recipeProAsset", proAsset}}),
        {.payload = "data.breedFeed", .success = "Crafted breed feed successfully!"});
}

Task<Response> HV_Requests::CraftEnergy(int energyQty, const std::string& proAsset, const std::string& normalAsset) {
    // Called without a record type, so the caller gets a plain Response and no decoded crafting
    // data.
    return Ask(
        Post(HV_Api::craftPromixUrl,
             {{"totalProMixQuantity", energyQty}, {"recipeProAsset", proAsset}, {"recipeNormalAsset", normalAsset}}),
        {.success = "Crafted Energy Successfully!"});
}

}  // namespace harvale
