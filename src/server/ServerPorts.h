#pragma once
/// What the server's client asks of features above it. Each plugs itself in when it starts; until then nothing happens.

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct AssetDetails;
struct ObjPosition;
struct StorageData;
struct WalletAddress;

struct ServerPorts {
    /// Clears what the device stores of the player and returns to the sign-in scene.
    std::function<void()> signOut;
    /// The game is closed for maintenance.
    std::function<void()> showMaintenance;
    std::function<void(const std::string& text)> showFailure;
    /// A deposit address has arrived; it replaces the one of the same currency.
    std::function<void(const WalletAddress&)> keepWalletAddress;
    /// What the catalogue knows of an asset; none for an unknown one.
    std::function<std::shared_ptr<AssetDetails>(const std::string& assetId)> assetDetails;

    /// The practice farm's own answers.
    std::function<StorageData()> practiceStorages;
    std::function<void(const ObjPosition&)> placeOnPracticeFarm;
};

inline ProcessValue<ServerPorts> serverPorts;

}  // namespace harvale
