#include "session/Connections.h"

#include "core/PopupPanel.h"
#include "core/ports/FarmPorts.h"
#include "core/ports/PopupPorts.h"
#include "server/ServerPorts.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/MaintenanceChecker.h"

namespace harvale {
namespace {

void ConnectServer() {
    serverPorts->signOut = [] {
        if (LoadGameData::exists()) LoadGameData::instance()->Logout();
    };
    serverPorts->showMaintenance = [] {
        if (MaintenanceChecker::exists()) MaintenanceChecker::instance()->SetMaintenancePanel(true);
    };
    serverPorts->showFailure = [](const std::string& text) {
        if (PopupPanel::exists()) PopupPanel::instance()->SetMessage(text, PopupMessageType::FAILURE);
    };
    serverPorts->keepWalletAddress = [](const WalletAddress& address) {
        if (LoadGameData::exists()) LoadGameData::instance()->AddWalletAddress(address);
    };
    serverPorts->placeOnPracticeFarm = [](const ObjPosition& placed) {
        if (AllAssetsData::exists()) AllAssetsData::instance()->UpdateObjectPositions(placed);
    };
}

std::string PictureOf(const std::string& assetId) {
    const auto asset = AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
    return asset ? asset->image : "";
}

std::vector<std::string> AllPictures() {
    std::vector<std::string> addresses;
    if (!AllAssetsData::exists()) return addresses;
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) addresses.push_back(asset->image);
    return addresses;
}

bool AreActionPopupsEnabled() {
    const auto launchData = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    return launchData && launchData->settings.in_app_communications_enabled == 1;
}

}  // namespace

void ConnectSession() {
    ConnectServer();
    farmPorts->assetPicture = PictureOf;
    farmPorts->allAssetPictures = AllPictures;
    popupPorts->areActionPopupsEnabled = AreActionPopupsEnabled;
}

}  // namespace harvale
