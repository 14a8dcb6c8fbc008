/*
 * Turns named styles of a JSON document into box and text styles. Whole follows a style's "like"
 * to its ancestors and lays the members of each over those it builds on; InState lays a state over
 * the result. Box and Text then read the merged members one by one. Mistakes don't stop the
 * reading: Complain logs them and clears `isFine`, and a default or the remaining parts are used.
 * `current` and `depth` are shared by the methods, so one reader handles one style at a time.
 */
#include "engine/paint/StyleReader.h"

#include "engine/base/Log.h"
#include "engine/draw/Palette.h"

namespace harvale {
namespace {

// Limits chains of "like", so that styles naming each other in a circle come to an end.
constexpr int mostStepsOfLike = 20;

/// Merges `over` into `under`: its members replace those of the same name, and objects are merged in turn.
void Lay(JsonValue& under, const JsonValue& over) {
    for (const auto& [name, value] : over.Members()) {
        const JsonValue* old = under.Find(name);
        // Anything but two objects is replaced outright: a list of rings takes the place of the
        // old list and isn't joined to it.
        if (!old || !old->IsObject() || !value.IsObject()) {
            under.Set(name, value);
            continue;
        }
        // Find gives read-only access, so the merge happens in a copy that is then put back.
        JsonValue joined = *old;
        Lay(joined, value);
        under.Set(name, joined);
    }
}

}  // namespace

void StyleReader::Complain(std::string_view name, std::string_view what) {
    Log::Error("The style {} cannot be read: {}", name, what);
    isFine = false;
}

JsonValue StyleReader::Whole(std::string_view section, std::string_view name) {
    const JsonValue* own = document[section].Find(name);
    // The first call has depth 0 and each "like" adds 1. On either failure an empty object is
    // returned, so the styles already on the way are still laid over it.
    if (!own || depth > mostStepsOfLike) {
        Complain(name, own ? "it builds on itself" : "there is none of this name");
        return JsonValue::Object();
    }
    const std::string& like = (*own)["like"].AsText();
    ++depth;
    // The ancestor is resolved completely before the own members go on top, so the nearest
    // definition wins. If A is like B and both set "border", A's stays.
    JsonValue whole = like.empty() ? JsonValue(JsonValue::Object()) : Whole(section, like);
    --depth;
    Lay(whole, *own);
    return whole;
}

JsonValue StyleReader::InState(const JsonValue& whole, const JsonValue& state) {
    // Changes a copy, so that the same whole style can serve for several states.
    JsonValue changed = whole;
    Lay(changed, state);
    return changed;
}

Color StyleReader::ReadColor(const JsonValue& value) {
    const auto color = Palette::Read(value.AsText());
    // Names the style last given to Box or Text, which is why both set `current` before they read
    // anything.
    if (!color) Complain(current, fmt::format("\"{}\" is no colour", value.AsText()));
    return color.value_or(Color());
}

Vec4 StyleReader::ReadFour(const JsonValue& value) {
    // "pill" and a single number fill all four values; a list gives them in the order of the
    // vector.
    if (value.AsText() == "pill") return Vec4(BoxStyle::PILL);
    if (value.IsNumber()) return Vec4(float(value.AsNumber()));
    if (value.Items().size() != 4) {
        Complain(current, "a number, four numbers or \"pill\" is needed");
        return Vec4(0);
    }
    const auto& items = value.Items();
    return {items[0].AsNumber(), items[1].AsNumber(), items[2].AsNumber(), items[3].AsNumber()};
}

void StyleReader::ReadFill(const JsonValue& value, BoxStyle& box) {
    if (value.IsList() && value.Items().size() == 2) {
        box.first = ReadColor(value.Items()[0]);
        // Two colours make a gradient, null makes the fill fully transparent, and a single colour
        // is used at both ends.
        box.last = ReadColor(value.Items()[1]);
    } else if (value.IsNull()) {
        box.first = box.last = {0, 0, 0, 0};
    } else {
        box.first = box.last = ReadColor(value);
    }
}

BoxShadow StyleReader::ReadShadow(const JsonValue& value) {
    if (value.IsNull()) return {};
    // Styles name their shadow; the document's "shadows" holds two numbers and a colour for it.
    const JsonValue& shadow = document["shadows"][value.AsText()];
    if (shadow.Items().size() != 3) {
        Complain(current, fmt::format("there is no shadow \"{}\"", value.AsText()));
        return {};
    }
    const auto& items = shadow.Items();
    return {float(items[0].AsNumber()), float(items[1].AsNumber()), ReadColor(items[2])};
}

std::vector<BoxRing> StyleReader::ReadRings(const JsonValue& value) {
    std::vector<BoxRing> rings;
    for (const JsonValue& ring : value.Items()) {
        // An incomplete ring is reported and left out, while the others are kept in their order.
        if (ring.Items().size() == 2)
            rings.push_back({float(ring.Items()[0].AsNumber()), ReadColor(ring.Items()[1])});
        else
            Complain(current, "a ring needs a width and a colour");
    }
    return rings;
}

// Returns whether the name is known, not whether its value was fine: the readers report bad values
// themselves. "like", "states" and "darker" are let through without touching the box, as merged
// styles still contain them.
bool StyleReader::ReadBoxMember(const std::string& member, const JsonValue& value, BoxStyle& box) {
    const auto number = [&] { return float(value.AsNumber()); };
    if (member == "fill")
        ReadFill(value, box);
    else if (member == "isHorizontal")
        box.isHorizontal = value.AsBool();
    else if (member == "corners")
        box.corners = ReadFour(value);
    else if (member == "inset")
        box.inset = ReadFour(value);
    else if (member == "border")
        box.border = number();
    else if (member == "borderColor")
        box.borderColor = ReadColor(value);
    else if (member == "dash")
        box.dash = number();
    else if (member == "lip")
        box.lip = number();
    else if (member == "lipColor")
        box.lipColor = ReadColor(value);
    else if (member == "shine")
        box.shine = number();
    else if (member == "shineColor")
        box.shineColor = ReadColor(value);
    else if (member == "shadow")
        box.shadow = ReadShadow(value);
    else if (member == "text")
        box.textColor = ReadColor(value);
    else if (member == "rings")
        box.rings = ReadRings(value);
    else if (member == "frame")
        box.frame = ReadRings(value);
    else
        return member == "like" || member == "states" || member == "darker";
    return true;
}

BoxStyle StyleReader::Box(std::string_view name, const JsonValue& style) {
    current = name;
    BoxStyle box;
    for (const auto& [member, value] : style.Members()) {
        if (!ReadBoxMember(member, value, box)) Complain(name, fmt::format("it has no \"{}\"", member));
    }
    // Waits until all members are read, as it needs the final fill and lip colour whatever their
    // order. At 0.25, the fill moves a quarter of the way to the lip colour; its own alpha is
    // kept, so a transparent fill stays transparent.
    const float darker = float(style["darker"].AsNumber());
    box.first = Lerp(box.first, box.lipColor.WithAlpha(box.first.a), darker);
    box.last = Lerp(box.last, box.lipColor.WithAlpha(box.last.a), darker);
    return box;
}

TextStyle StyleReader::Text(std::string_view name, const JsonValue& style) {
    current = name;
    // Tags are read unless the style turns them off with "isRich".
    TextStyle text{.isRich = true};
    // Font and alignment are read through their type descriptions; `&=` lets a failure there clear
    // `isFine` but never sets it again after an earlier one.
    for (const auto& [member, value] : style.Members()) {
        if (member == "like")
            continue;
        else if (member == "font")
            isFine &= TypeOf<Font>().Read(&text.font, value, {});
        else if (member == "align")
            isFine &= TypeOf<TextAlign>().Read(&text.align, value, {});
        else if (member == "size")
            text.size = float(value.AsNumber());
        else if (member == "lineHeight")
            text.lineHeight = float(value.AsNumber());
        else if (member == "color")
            text.color = ReadColor(value);
        else if (member == "linkColor")
            text.linkColor = ReadColor(value);
        else if (member == "maxLines")
            text.maxLines = int(value.AsInteger());
        else if (member == "isRich")
            text.isRich = value.AsBool();
        else
            Complain(name, fmt::format("it has no \"{}\"", member));
    }
    return text;
}

}  // namespace harvale
