/*
 * Prices a collect as a rate from the launch settings times the waiting units. The power settings
 * are asked first and the grease settings only if those give nothing, so a collect costs one asset
 * and not both. IsCovered tests the cost against what the player can spend, and OfferToBuy turns
 * it into a popup.
 */
#include "production/producers/CollectCost.h"

#include <algorithm>

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "crops_animals/Spending.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

// Gives a cost only if the config is there, enabled and lists the producer. The member pointer
// picks the rate, as its field differs between the configs. At a rate of 0.5, 20 waiting units
// cost 10.
template <class Config>
Maybe<CollectCost> CostBy(const Maybe<Config>& config, Decimal Config::*rate, const char* assetId,
                          const std::string& producerId, int waiting) {
    if (!config || config->enabled != 1) return {};
    const std::vector<std::string>& concerned = config->src_asset;
    if (std::find(concerned.begin(), concerned.end(), producerId) == concerned.end()) return {};
    return CollectCost{assetId, (*config).*rate * waiting};
}

}  // namespace

Maybe<CollectCost> CollectCost::Of(const std::string& producerId, int waiting) {
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    if (shownFarm != FarmType::PLAYER_FARM || !launchData) return {};
    const auto& settings = launchData->settings;
    const auto power = CostBy(settings.water_storage_power_config, &WaterStoragePowerConfig::power_required,
                              AssetIds::POWER, producerId, waiting);
    return power ? power
                 : CostBy(settings.lubricant_power_config, &LubricantPowerConfig::grease_required, AssetIds::GREASE,
                          producerId, waiting);
}

// Of a cost of 12 with 10 already taken along, only 2 must still be at hand.
bool CollectCost::IsCovered(Decimal taken) const {
    return CanSpend(assetId, amount - taken);
}

// Meant for a cost that came from Of, which gives none before the launch data is there.
void CollectCost::OfferToBuy(const std::string& producerId) const {
    const bool isPower = assetId == AssetIds::POWER;
    const auto& pages = AllAssetsData::instance()->launchData->settings.web_View_Urls;
    PopupPanel::instance()->SetMessage(
        {.message = fmt::format("{}({}) is required to collect {} from {}.", isPower ? "Power" : "Grease",
                                NumberText(amount), isPower ? "water" : "power", DetailsOf(producerId)->name),
         .messageType = PopupMessageType::WARNING,
         .title = isPower ? "Insuffecient power" : "Insuffecient grease",
         .isActionRequired = PopupPanel::instance()->CanShowPopup(true),  // an open panel allows only a toast
         .actionType = PopupActionType::BUY,
         .asset = assetId,
         .learnEnable = true,
         .url = isPower ? pages.poweruseBlog : pages.greaseuseBlog});
}

}  // namespace harvale
