#pragma once
/// Reads the launch data out of the server's reply.

#include <optional>

#include "engine/json/JsonValue.h"
#include "server/records/LaunchData.h"

namespace harvale {

/// None when a setting is missing that the game cannot do without, or when one cannot be understood. Each setting may
/// stand there as it is, or as a text that holds it.
std::optional<LaunchData> ReadLaunchData(const JsonValue& data);

}  // namespace harvale
