#include "server/Session.h"

#include <optional>

#include "core/constants/StoredSettingsConst.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "server/ServerPorts.h"

namespace harvale {
namespace {

/// What stood in the place of the token after the last sign-out. While nothing else stands there, no session can end.
ProcessValue<std::optional<std::string>> endedSession;

}  // namespace

std::string SessionToken() {
    return Services::Settings().GetText(HVAucthenticatorConst::TOKEN_KEY);
}

void playerTokenExpired(const std::string& tokenOfRequest) {
    const std::string token = SessionToken();
    if (tokenOfRequest != token || *endedSession == token) return;
    endedSession = token;
    if (serverPorts->signOut) serverPorts->signOut();
    endedSession = SessionToken();
}

TextPairs DeviceHeaders(const std::string& platform) {
    return {{"device-id", Services::Outside().device.id}, {"platform", platform}};
}

}  // namespace harvale
