#pragma once
/// The game's colours by name. They stand here and nowhere else: code, scene files and models use the names.
///
///     const Color roof = Palette::Get("roofTeal");

#include <optional>
#include <string_view>

#include "engine/json/Fields.h"

namespace harvale {

class Palette {
public:
    /// None when there is no colour of that name.
    static std::optional<Color> Find(std::string_view name);
    /// For names written in the code: an unknown one is a broken assumption.
    static Color Get(std::string_view name);
    /// Reads what a text or a scene file says: a name, "#A9CE63" or "#A9CE6380" (with alpha), each perhaps with " 22%"
    /// to see through it. None for anything else.
    static std::optional<Color> Read(std::string_view text);
};

/// Colours as fields of components and records: what `Palette::Read` understands.
bool ReadField(Color& target, const JsonValue& value);
JsonValue WriteField(const Color& value);

}  // namespace harvale
