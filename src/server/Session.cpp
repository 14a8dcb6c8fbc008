#include "server/Session.h"

#include <algorithm>
#include <optional>

#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Session.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {
namespace {

/// What stood in the place of the token after the last sign-out. While nothing else stands there, no session can end.
ProcessValue<std::optional<std::string>> endedSession;

}  // namespace

std::string SessionToken() {
    std::string token = Services::Settings().GetText(HVAucthenticatorConst::TOKEN_KEY);
    // No request could carry it, so no reply would ever end such a session.
    const bool isBroken = std::any_of(token.begin(), token.end(), [](char c) { return uint8_t(c) < ' ' || c == 127; });
    return isBroken ? "" : token;
}

void playerTokenExpired(const std::string& tokenOfRequest) {
    const std::string token = SessionToken();
    if (tokenOfRequest != token || *endedSession == token) return;
    endedSession = token;
    sessionPort.signOut();
    endedSession = SessionToken();
}

TextPairs DeviceHeaders(const std::string& platform) {
    return {{"device-id", Services::Outside().device.id}, {"platform", platform}};
}

}  // namespace harvale
