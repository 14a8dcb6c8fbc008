#pragma once
/// Facts on the player by name, for events whose parameters are listed in data.

#include <string>
#include <vector>

#include "engine/json/JsonValue.h"

namespace harvale {

struct EventParameterMapping {
    /// For a name of `CommonParameters`, blanks around it aside; "NA" for any other.
    static JsonValue GetParameterValue(const std::string& name);
    static JsonValue::Object GetParameterDict(const std::vector<std::string>& names);
};

}  // namespace harvale
