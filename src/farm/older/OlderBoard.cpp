#include "farm/older/OlderBoard.h"

#include <filesystem>

#include "engine/text/Numbers.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(OlderBoard, Component, animal, loader, banner)

void OlderBoard::OnStart() {
    constexpr int cowShed = 1;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const std::vector<AssetInfo> cows = catalogue->GetAssetsDataInShed(cowShed);
    animal->object().SetActive(!cows.empty());
    if (!cows.empty()) {
        const AssetInfo& cow = cows.front();
        animal->InitAnimalCard(cow.name, cow.image, NumberText(catalogue->GetTotalBal(cow.id)));
    }
    const Maybe<BillboardSettings>& billboard = catalogue->launchData->settings.billboard_settings;
    if (!billboard || billboard->banners.empty()) return;
    const std::string& address = billboard->banners.front().imageUrl;
    loader->LoadImageAsync(std::filesystem::path(address).stem(), address, banner);
}

}  // namespace harvale
