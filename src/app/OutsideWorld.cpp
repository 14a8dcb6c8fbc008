#include "app/OutsideWorld.h"

#include "core/ports/OwnSites.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "server/Deployment.h"
#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/SecureMessage.h"
#include "server/ServerPorts.h"
#include "server/Session.h"

namespace harvale {
namespace {

void ConnectOwnSites() {
    ownSites->mainDomain = [] { return HV_Api::domain(); };
    ownSites->sessionToken = SessionToken;
    ownSites->profile = [] { return SecureMessage::StringCipher::Encrypt(HV_Requests::instance()->GetToken()); };
    ownSites->publicSite = HV_Api::web_Domain();
    while (ownSites->publicSite.ends_with('/')) ownSites->publicSite.pop_back();
    ownSites->fishingArticle = ownSites->publicSite + "/blog/fishing";
    ownSites->tutorialVideo = ownSites->publicSite + "/tutorial";
}

}  // namespace

void ConnectOutsideWorld() {
    ConnectOwnSites();
    serverPorts->device = [] {
        const Device& device = Services::Outside().device;
        return DeviceFacts{device.id, device.system, device.model};
    };
}

}  // namespace harvale
