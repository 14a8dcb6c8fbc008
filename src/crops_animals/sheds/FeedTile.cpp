#include "crops_animals/sheds/FeedTile.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/ShownFarm.h"
#include "crops_animals/Spending.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/WaysToBuy.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FeedTile, Component, photo, need, buyBtn)

void FeedTile::OnCreate() {
    buyBtn->onClick.Add([this] {
        CanBuy(feedId, farmingWays) ? GoAndBuy(feedId, farmingWays) : PanelRegistry::Open(PanelNames::FEED_MILL);
    });
}

void FeedTile::Show(const std::string& assetId, Decimal needed) {
    feedId = assetId;
    const Shared<AssetDetails> feed = AllAssetsData::instance()->GetAssetDetails(feedId);
    if (feed) ImageLoadHelper::LoadImage(feed->image, photo, 300, true);
    const bool isEnough = need->Show(needed, Decimal(SpendableAmount(feedId)));
    // Feed of the trial isn't for sale, but mills make it.
    const bool isMade = feed && feed->category == AssetIds::FEED && shownFarm == FarmType::PLAYER_FARM;
    const bool canBuy = CanBuy(feedId, farmingWays);
    buyBtn->object().SetActive(!isEnough && (canBuy || isMade));
    buyBtn->SetCaption(canBuy ? "Buy" : "Grind");
}

}  // namespace harvale
