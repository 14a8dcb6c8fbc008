#pragma once
/// Reads the styles of one JSON document for `Look`.

#include <functional>
#include <string>
#include <string_view>

#include "engine/json/JsonValue.h"
#include "engine/paint/BoxStyle.h"
#include "engine/paint/TextStyle.h"

namespace harvale {

class StyleReader {
public:
    explicit StyleReader(const JsonValue& document) : document(document) {}

    /// A style of the section with all members that it inherits through "like".
    JsonValue Whole(std::string_view section, std::string_view name);
    /// The style in one of its states.
    static JsonValue InState(const JsonValue& whole, const JsonValue& state);

    BoxStyle Box(std::string_view name, const JsonValue& style);
    TextStyle Text(std::string_view name, const JsonValue& style);

    /// False once anything could not be read.
    bool isFine = true;

private:
    void Complain(std::string_view name, std::string_view what);
    Color ReadColor(const JsonValue& text);
    Vec4 ReadFour(const JsonValue& value);
    void ReadFill(const JsonValue& value, BoxStyle& box);
    std::vector<BoxRing> ReadRings(const JsonValue& value);
    BoxShadow ReadShadow(const JsonValue& value);
    bool ReadBoxMember(const std::string& member, const JsonValue& value, BoxStyle& box);

    const JsonValue& document;
    std::string_view current;
    int depth = 0;
};

}  // namespace harvale
