#include "server/Session.h"

#include <algorithm>

#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Session.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {
std::string SessionToken() {
    std::string token = Services::Settings().GetText(HVAucthenticatorConst::TOKEN_KEY);
    // Ignores a token with control characters: no header can carry it, so no reply (401) would ever end the session.
    const bool isBroken = std::any_of(token.begin(), token.end(), [](char c) { return uint8_t(c) < ' ' || c == 127; });
    return isBroken ? "" : token;
}

void playerTokenExpired(const std::string& tokenOfRequest) {
    if (!tokenOfRequest.empty() && tokenOfRequest == SessionToken()) sessionPort.signOut();
}

TextPairs DeviceHeaders(const std::string& platform) {
    return {{"device-id", Services::Platform().device.id}, {"platform", platform}};
}

}  // namespace harvale
