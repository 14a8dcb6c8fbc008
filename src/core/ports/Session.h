#pragma once
/// What other folders ask of the player's session, and of its catalogue of assets.

#include <memory>
#include <string>
#include <vector>

#include "core/ports/Port.h"

namespace harvale {

struct AssetDetails;
struct WalletAddress;

struct SessionPort {
    /// Clears what the device stores of the player and returns to the sign-in scene.
    Port<void()> signOut{"signOut"};
    /// Tells the player that the game is closed for maintenance.
    Port<void()> showMaintenance{"showMaintenance"};
    /// Stores a new deposit address in place of the old one for the same currency.
    Port<void(const WalletAddress&)> keepWalletAddress{"keepWalletAddress"};
    /// True if the server allows action popups. If not, they are shown as toasts.
    Port<bool()> areActionPopupsEnabled{"areActionPopupsEnabled"};

    /// The catalogue's entry for an asset; null for an unknown one.
    Port<std::shared_ptr<AssetDetails>(const std::string& assetId)> assetDetails{"assetDetails"};
    /// The address of an asset's picture; "" when the catalogue does not know the asset.
    Port<std::string(const std::string& assetId)> assetPicture{"assetPicture"};
    Port<std::vector<std::string>()> allAssetPictures{"allAssetPictures"};
};

inline SessionPort sessionPort;

}  // namespace harvale
