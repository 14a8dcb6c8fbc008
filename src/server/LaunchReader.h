#pragma once
/// Reads the launch data out of the server's reply.

#include <optional>

#include "engine/json/JsonValue.h"
#include "server/records/LaunchData.h"

namespace harvale {

/// None when a required setting is missing, or when one can't be read. Each setting may be plain JSON, or a text that
/// contains JSON.
std::optional<LaunchData> ReadLaunchData(const JsonValue& data);

}  // namespace harvale
