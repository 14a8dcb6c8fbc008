#pragma once
/// Where the player gets an asset that he lacks. Who asks says which ways count. A button that would lead nowhere does
/// not show:
///
///     buyBtn->object().SetActive(CanBuy("cos", farmingWays));
///     buyBtn->onClick.Add([] { GoAndBuy("cos", farmingWays); });

#include <span>
#include <string>

namespace harvale {

enum class WayToBuy {
    None,
    Market,       ///< the asset's page of the exchange
    Store,        ///< sells it by itself
    StorePack,    ///< the same store, which has it in a pack
    ShopPacks,    ///< the game's own shop, for whatever has no other way
    SeedMining,   ///< the mining panel, with its seeds
    AssetMining,  ///< the same with assets that take tokens
    Mill,         ///< grinds trial corn to feed that nobody sells
};

/// Cards that show what an asset costs: of the shop, the barn and the farm's objects.
inline constexpr WayToBuy cardWays[]{WayToBuy::Market, WayToBuy::Store};
/// The asset's own page in the shop.
inline constexpr WayToBuy shopPageWays[]{WayToBuy::Market, WayToBuy::Store, WayToBuy::AssetMining};
/// A well or mill that the player hasn't got, and what collecting there takes.
inline constexpr WayToBuy producerWays[]{WayToBuy::Market, WayToBuy::Store, WayToBuy::StorePack};
/// Feed, seeds, and a shed's first animal.
inline constexpr WayToBuy farmingWays[]{WayToBuy::Market,     WayToBuy::Store,       WayToBuy::StorePack,
                                        WayToBuy::SeedMining, WayToBuy::AssetMining, WayToBuy::Mill};
/// Whatever a message or the wallet offers: seeds are mined, whoever else has them.
inline constexpr WayToBuy fundsWays[]{WayToBuy::SeedMining, WayToBuy::Market, WayToBuy::Store, WayToBuy::AssetMining,
                                      WayToBuy::ShopPacks};

/// The first of `ways` that leads to the asset. In the tutorial none does.
WayToBuy FindWayToBuy(const std::string& assetId, std::span<const WayToBuy> ways);
inline bool CanBuy(const std::string& assetId, std::span<const WayToBuy> ways) {
    return FindWayToBuy(assetId, ways) != WayToBuy::None;
}

void GoAndBuy(const std::string& assetId, WayToBuy way);
inline void GoAndBuy(const std::string& assetId, std::span<const WayToBuy> ways) {
    GoAndBuy(assetId, FindWayToBuy(assetId, ways));
}
/// The scene has the page or panel, and the player may go there.
bool IsThere(WayToBuy way);

}  // namespace harvale
