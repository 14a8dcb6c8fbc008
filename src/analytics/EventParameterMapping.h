#pragma once
/// Looks up facts about the player by name.

#include <string>
#include <vector>

#include "engine/json/JsonValue.h"

namespace harvale {

struct EventParameterMapping {
    /// `name` is one of `CommonParameters`, spaces around it are ignored. Returns "NA" for any other name.
    static JsonValue GetParameterValue(const std::string& name);
    static JsonValue::Object GetParameterDict(const std::vector<std::string>& names);
};

}  // namespace harvale
