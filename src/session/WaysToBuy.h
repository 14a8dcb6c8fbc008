#pragma once
/// The ways to get an asset that the player lacks. Callers say which of them count, and hide a button that would lead
/// nowhere:
///
///     buyBtn->object().SetActive(CanBuy("cos", farmingWays));
///     buyBtn->onClick.Add([] { GoAndBuy("cos", farmingWays); });

#include <span>
#include <string>

namespace harvale {

enum class WayToBuy {
    None,
    Market,       ///< the asset's page of the exchange
    Store,        ///< the store, which sells the asset singly
    StorePack,    ///< the same store, which has the asset in a pack
    ShopPacks,    ///< the game's own shop, when there is no other way
    SeedMining,   ///< the mining panel, with its seeds
    AssetMining,  ///< the mining panel, with its pro assets
    Mill,         ///< grinds trial corn to trial feed, which nobody sells
};

/// For cards that show an asset's price: in the shop, in the barn and about the farm's objects.
inline constexpr WayToBuy cardWays[]{WayToBuy::Market, WayToBuy::Store};
/// For the asset's own page in the shop.
inline constexpr WayToBuy shopPageWays[]{WayToBuy::Market, WayToBuy::Store, WayToBuy::AssetMining};
/// For a well or turbine that the player lacks, and for what collecting there takes.
inline constexpr WayToBuy producerWays[]{WayToBuy::Market, WayToBuy::Store, WayToBuy::StorePack};
/// For feed, seeds, and a shed's first animal.
inline constexpr WayToBuy farmingWays[]{WayToBuy::Market,     WayToBuy::Store,       WayToBuy::StorePack,
                                        WayToBuy::SeedMining, WayToBuy::AssetMining, WayToBuy::Mill};
/// For messages and the wallet: seeds are mined, even if the exchange or the store has them.
inline constexpr WayToBuy fundsWays[]{WayToBuy::SeedMining, WayToBuy::Market, WayToBuy::Store, WayToBuy::AssetMining,
                                      WayToBuy::ShopPacks};

/// The first of `ways` by which the player can get the asset now. In the tutorial there is none.
WayToBuy FindWayToBuy(const std::string& assetId, std::span<const WayToBuy> ways);
inline bool CanBuy(const std::string& assetId, std::span<const WayToBuy> ways) {
    return FindWayToBuy(assetId, ways) != WayToBuy::None;
}

void GoAndBuy(const std::string& assetId, WayToBuy way);
inline void GoAndBuy(const std::string& assetId, std::span<const WayToBuy> ways) {
    GoAndBuy(assetId, FindWayToBuy(assetId, ways));
}
/// True when the scene has the page or panel, and the player may go there.
bool IsThere(WayToBuy way);

}  // namespace harvale
