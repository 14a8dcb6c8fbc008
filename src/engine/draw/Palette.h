#pragma once
/// The game's colours by name, for code, scene files, styles and models.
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
    /// For names written in the code: an unknown name gives magenta, and fails an assertion in a debug build.
    static Color Get(std::string_view name);
    /// Reads a colour from a text or a scene file: a name, "#A9CE63" or "#A9CE6380" (with alpha), each optionally with
    /// an opacity behind it, such as " 22%". None for anything else.
    static std::optional<Color> Read(std::string_view text);
};

/// Reads and writes colours in fields of components and records, in the forms that `Palette::Read` knows.
bool ReadField(Color& target, const JsonValue& value);
JsonValue WriteField(const Color& value);

}  // namespace harvale
