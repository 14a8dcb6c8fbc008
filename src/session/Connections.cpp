#include "session/Connections.h"

#include "core/ports/Buying.h"
#include "core/ports/OwnSites.h"
#include "core/ports/PracticeFarm.h"
#include "core/ports/Session.h"
#include "engine/net/Url.h"
#include "engine/scene/World.h"
#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/SecureMessage.h"
#include "server/Session.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/MaintenanceChecker.h"
#include "session/MyFundsData.h"
#include "session/SessionEvents.h"
#include "session/practice/RoseFarmData.h"

namespace harvale {
namespace {

Shared<AssetDetails> FindAsset(const std::string& assetId) {
    return AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
}

void SignOut() {
    hasSessionExpired = !*isSignOutAsked;
    if (LoadGameData::exists()) return LoadGameData::instance()->Logout();
    if (SessionToken().empty()) return;
    // Restarts the sign-in scene, which was about to restore this session.
    LoadGameData::ForgetPlayer();
    LoadGameData::ForgetFarm();
    World::Get().LoadScene(0);
}

void ConnectServer() {
    sessionPort.signOut = SignOut;
    sessionPort.showMaintenance = [] {
        if (MaintenanceChecker::exists()) MaintenanceChecker::instance()->SetMaintenancePanel(true);
    };
    sessionPort.keepWalletAddress = [](const WalletAddress& address) {
        if (LoadGameData::exists()) LoadGameData::instance()->AddWalletAddress(address);
    };
    sessionPort.assetDetails = FindAsset;
}

void ConnectPracticeFarm() {
    practiceFarmPort.practiceStorages = [] {
        return RoseFarmData::exists() ? RoseFarmData::instance()->GetStorages() : StorageData();
    };
    practiceFarmPort.placeOnPracticeFarm = [](const ObjPosition& placed) {
        if (AllAssetsData::exists()) AllAssetsData::instance()->UpdateObjectPositions(placed);
    };
}

void ConnectOwnSites() {
    ownSites->mainDomain = HV_Api::domain;
    ownSites->sessionToken = SessionToken;
    ownSites->profile = [] { return SecureMessage::StringCipher::Encrypt(HV_Requests::instance()->GetToken()); };
    ownSites->publicSite = WithoutSlashes(HV_Api::web_Domain());
    ownSites->fishingArticle = ownSites->publicSite + "/blog/fishing-mini-game";
    ownSites->tutorialVideo = ownSites->publicSite + "/tutorial";
}

std::string PictureOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = FindAsset(assetId);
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
    ConnectPracticeFarm();
    ConnectOwnSites();
    sessionPort.assetPicture = PictureOf;
    sessionPort.allAssetPictures = AllPictures;
    sessionPort.areActionPopupsEnabled = AreActionPopupsEnabled;
    buyingPort.buyAsset = [](const std::string& assetId) {
        if (MyFundsData::exists()) MyFundsData::instance()->BuyAsset(assetId);
    };
}

}  // namespace harvale
