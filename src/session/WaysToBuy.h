#pragma once
/// Where the player gets an asset that he lacks. A button that would lead nowhere does not show:
///
///     buyBtn->object().SetActive(CanBuy("cos"));
///     buyBtn->onClick.Add([] { GoAndBuy("cos"); });

#include <string>

namespace harvale {

enum class WayToBuy {
    None,
    Market,       ///< the asset's page of the exchange
    Store,        ///< sells it by itself or in a pack
    ShopPacks,    ///< the game's own shop, for whatever has no other way
    SeedMining,   ///< the mining panel, with its seeds
    AssetMining,  ///< the same with assets that take tokens
};

/// The first that leads there: market, else store, else conversion or mining.
WayToBuy FindWayToBuy(const std::string& assetId);
inline bool CanBuy(const std::string& assetId) {
    return FindWayToBuy(assetId) != WayToBuy::None;
}

void GoAndBuy(const std::string& assetId, WayToBuy way);
inline void GoAndBuy(const std::string& assetId) {
    GoAndBuy(assetId, FindWayToBuy(assetId));
}
/// The scene has the page or panel.
bool IsThere(WayToBuy way);

}  // namespace harvale
