#pragma once
/// What the services below the session ask of it and of its catalogue of assets.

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
    /// The game is closed for maintenance.
    Port<void()> showMaintenance{"showMaintenance"};
    Port<void(const std::string& text)> showFailure{"showFailure"};
    /// A deposit address has arrived; it replaces the one of the same currency.
    Port<void(const WalletAddress&)> keepWalletAddress{"keepWalletAddress"};
    /// The server allows action popups. Without it they show as toasts.
    Port<bool()> areActionPopupsEnabled{"areActionPopupsEnabled"};

    /// What the catalogue knows of an asset; none for an unknown one.
    Port<std::shared_ptr<AssetDetails>(const std::string& assetId)> assetDetails{"assetDetails"};
    /// The address of an asset's picture; "" when the catalogue does not know the asset.
    Port<std::string(const std::string& assetId)> assetPicture{"assetPicture"};
    Port<std::vector<std::string>()> allAssetPictures{"allAssetPictures"};
};

inline SessionPort sessionPort;

}  // namespace harvale
