#include "crops_animals/sheds/FeedTile.h"

#include "core/ImageLoadHelper.h"
#include "crops_animals/Spending.h"
#include "session/AllAssetsData.h"
#include "session/WaysToBuy.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FeedTile, Component, photo, need, buyBtn)

void FeedTile::OnCreate() {
    buyBtn->onClick.Add([this] { GoAndBuy(feedId, farmingWays); });
}

void FeedTile::Show(const std::string& assetId, Decimal needed, Decimal takenAlong) {
    feedId = assetId;
    const Shared<AssetDetails> feed = AllAssetsData::instance()->GetAssetDetails(feedId);
    if (feed) ImageLoadHelper::LoadImage(feed->image, photo, 300, true);
    const bool isEnough = need->Show(needed, Decimal(SpendableAmount(feedId)) + takenAlong);
    const WayToBuy way = FindWayToBuy(feedId, farmingWays);
    buyBtn->object().SetActive(!isEnough && way != WayToBuy::None);
    buyBtn->SetCaption(way == WayToBuy::Mill ? "Grind" : "Buy");
}

}  // namespace harvale
