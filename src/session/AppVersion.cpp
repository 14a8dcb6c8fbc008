#include "session/AppVersion.h"

#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {

std::optional<int> AppVersionNumber() {
    const std::string& version = Services::Options().appVersion;
    const std::optional<int> number = ParseInteger(ReplaceAll(version, ".", ""));
    if (!number) Log::Warning("The version {} is no number", version);
    return number;
}

}  // namespace harvale
