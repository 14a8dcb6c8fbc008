#include "engine/draw/Palette.h"

#include <fmt/format.h>

#include <cassert>
#include <charconv>
#include <cmath>
#include <unordered_map>

namespace harvale {

namespace {

using Table = std::unordered_map<std::string_view, uint32_t>;

const Table& Names() {
    static const Table names{
        // land
        {"grass", 0xA9CE63},
        {"grassLight", 0xBFDB76},
        {"grassDark", 0x8DBB55},
        {"soil", 0xA9713F},
        {"soilWet", 0x7C4F2E},
        {"path", 0xEBCB93},
        {"sand", 0xF5DFAE},
        {"rock", 0xC2BDB0},
        {"rockDark", 0x94918B},
        {"snow", 0xF4FAFF},
        // water
        {"water", 0x58C6DB},
        {"waterDeep", 0x37A8C9},
        {"foam", 0xDDF5F2},
        // wood and leaves
        {"woodLight", 0xE6B87C},
        {"wood", 0xC98A4B},
        {"woodDark", 0x8E5A34},
        {"leafLight", 0x8FCB54},
        {"leaf", 0x62AD48},
        {"leafDark", 0x3F8B45},
        {"pine", 0x2F7F62},
        // roofs, walls, metal
        {"roofRed", 0xD4553F},
        {"roofTeal", 0x2F8E8A},
        {"roofBrown", 0x7A4A36},
        {"roofBlue", 0x4A7FB5},
        {"barnRed", 0xC94A35},
        {"cream", 0xFFF0D2},
        {"white", 0xFFFBF2},
        {"steel", 0xA9BAC3},
        {"steelDark", 0x5D717D},
        {"navy", 0x28456B},
        {"glass", 0x9ADCEB},
        {"ink", 0x3B2A20},
        // goods
        {"straw", 0xF0CF7A},
        {"wheat", 0xF1C24E},
        {"corn", 0xFFD54A},
        {"carrot", 0xF68B33},
        {"apple", 0xE4473A},
        {"orange", 0xFFA02F},
        {"banana", 0xFFE169},
        {"berry", 0xB5529B},
        {"lilac", 0xB79AE0},
        {"rose", 0xF27E93},
        // people and animals
        {"skin", 0xF3C199},
        {"hair", 0x7A4528},
        {"denim", 0x3F72AD},
        {"shirt", 0xE8593F},
        {"pink", 0xF6AEA3},
        {"pinkDark", 0xE28A84},
        {"chestnut", 0xA6643B},
        {"goat", 0xDCCDB6},
        {"fur", 0x8C6A55},
        // paper
        {"paper", 0xFFFFFF},
        {"oat", 0xFFF4DC},
        {"milk", 0xFFFDF6},
        {"milkLow", 0xFFF0CF},
        {"bran", 0xF3E0B8},
        {"barley", 0xDBBD85},
        // frames
        {"forestLight", 0x3A7D66},
        {"forest", 0x245B4C},
        {"forestDeep", 0x163F35},
        {"shade", 0x0F2C24},
        // buttons for the next step
        {"marigoldTop", 0xFFD05C},
        {"marigold", 0xFFB62E},
        {"marigoldLow", 0xFFAE2C},
        {"marigoldLip", 0xCF7A12},
        // success, warnings, failures and hints
        {"success", 0x3E9A48},
        {"successText", 0x2F7F3A},
        {"successLight", 0xE6F3CF},
        {"warning", 0xE58A12},
        {"failure", 0xD24A38},
        {"failureTop", 0xE8644F},
        {"failureLip", 0x9C3023},
        {"failureText", 0xB53A2A},
        {"failureLight", 0xFBE3D6},
        {"info", 0x2C86B4},
        // text
        {"inkSoft", 0x75604E},
        {"froth", 0xFFF8E8},
        {"link", 0x1E6E5A},
        {"tabText", 0xDDEBDD},
        {"tabTextLocked", 0x8DB3A4},
        {"yellow", 0xFFD54A},
        // disabled controls
        {"off", 0xEBDDBF},
        {"offText", 0xA08E72},
        {"offField", 0xF3E7CB},
        // behind pictures of assets, from top to bottom
        {"animalsTop", 0xD9F0F4},
        {"animalsLow", 0xE6F3CF},
        {"landTop", 0xE9F4CF},
        {"landLow", 0xD3EAB0},
        {"goodsTop", 0xFFF0C4},
        {"goodsLow", 0xFFE2A0},
        {"buildingsTop", 0xE4EEF3},
        {"buildingsLow", 0xCFE3EC},
        // sky from the top, and the air that far things fade into
        {"skyTop", 0x7CCBEA},
        {"skyMiddle", 0xBFE6EE},
        {"skyLow", 0xE9F6EC},
        {"haze", 0xDCF1EE},
    };
    return names;
}

}  // namespace

std::optional<Color> Palette::Find(std::string_view name) {
    const auto found = Names().find(name);
    if (found == Names().end()) return std::nullopt;
    return Color::FromHex(found->second);
}

Color Palette::Get(std::string_view name) {
    const auto color = Find(name);
    assert(color && "the palette has no colour of this name");
    return color.value_or(Color{1, 0, 1, 1});
}

std::optional<Color> Palette::Read(std::string_view text) {
    const size_t blank = text.find(' ');
    if (blank != std::string_view::npos) {
        const std::string_view share = text.substr(blank + 1);
        int percent = 0;
        const auto [end, error] = std::from_chars(share.data(), share.data() + share.size(), percent);
        const auto color = Read(text.substr(0, blank));
        if (!color || error != std::errc() || std::string_view(end, share.data() + share.size()) != "%")
            return std::nullopt;
        return color->WithAlpha(float(percent) / 100);
    }
    if (!text.starts_with('#')) return Find(text);
    const std::string_view digits = text.substr(1);
    if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    if (digits.size() == 6) return Color::FromHex(value);
    return Color::FromHex(value >> 8, float(value & 255) / 255);
}

bool ReadField(Color& target, const JsonValue& value) {
    const std::optional<Color> color = Palette::Read(value.AsText());
    if (color) target = *color;
    return color.has_value();
}

JsonValue WriteField(const Color& value) {
    const auto part = [](float level) { return int(std::lround(Clamp01(level) * 255)); };
    return fmt::format("#{:02X}{:02X}{:02X}{:02X}", part(value.r), part(value.g), part(value.b), part(value.a));
}

}  // namespace harvale
