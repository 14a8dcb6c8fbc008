#include "server/records/Crops.h"

#include "server/requests/Rows.h"

namespace harvale {

Reply<LandCropList> HV_Requests::GetLandCropList() {
    return Ask<LandCropList>(Get(HV_Api::getLandCropListUrl), {.success = "Get land crop list success!"});
}

Reply<TreeCropList> HV_Requests::GetTreeCropList() {
    return Ask<TreeCropList>(Get(HV_Api::getTreeCropListUrl), {.success = "Get tree crop list success!"});
}

/// Names the plot by its position's id, as there is no crop yet.
Reply<LandCrop> HV_Requests::SeedLandCrop(const std::string& seedAssetId, int posId, const std::string& landAssetId) {
    return Ask<LandCrop>(Post(HV_Api::seedLandCropUrl,
                              {{"seedAssetId", seedAssetId}, {"positionId", posId}, {"landAssetId", landAssetId}}),
                         {.payload = "data.landCrop", .success = "Seed land crop success!", .refusal = ""});
}

Reply<LandCrop> HV_Requests::WaterLandCrop(int cropId) {
    return Ask<LandCrop>(Post(HV_Api::waterLandCropUrl, {{"cropId", cropId}}),
                         {.payload = "data.landCrop", .success = "Water land crop success!", .refusal = ""});
}

Reply<LandCrop> HV_Requests::HarvestLandCrop(int cropId) {
    return Ask<LandCrop>(Post(HV_Api::harvestLandCropUrl, {{"cropId", cropId}}),
                         {.payload = "data.landCrop", .success = "Harvest land crop success!", .refusal = ""});
}

Reply<TreeCrop> HV_Requests::WaterTreeCrop(int posId, const std::string& treeAssetId) {
    return Ask<TreeCrop>(Post(HV_Api::waterTreeCropUrl, {{"positionId", posId}, {"treeAssetId", treeAssetId}}),
                         {.payload = "data.treeCrop", .success = "Water tree crop success!", .refusal = ""});
}

Reply<TreeCrop> HV_Requests::HarvestTreeCrop(int cropId) {
    return Ask<TreeCrop>(Post(HV_Api::harvestTreeCropUrl, {{"cropId", cropId}}),
                         {.payload = "data.treeCrop", .success = "Harvest tree crop success!", .refusal = ""});
}

}  // namespace harvale
