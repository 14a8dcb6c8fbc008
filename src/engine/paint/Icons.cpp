#include "engine/paint/Icons.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Log.h"
#include "engine/draw/Palette.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

constexpr float gridSide = 64;
/// Polygons have rounded edges, which reach this far beyond their corners.
constexpr float polygonEdge = 2;

/// Takes the next word of a line, without the blanks around it; "" at the end.
std::string_view NextWord(std::string_view& line) {
    const size_t start = std::min(line.find_first_not_of(' '), line.size());
    const size_t end = std::min(line.find(' ', start), line.size());
    const std::string_view word = line.substr(start, end - start);
    line.remove_prefix(end);
    return word;
}

/// Reads "12" or "12,30" to the end of the list. False when the word is no number.
bool ReadNumbers(std::string_view word, std::vector<float>& into) {
    const char *at = word.data(), *end = at + word.size();
    while (at < end) {
        float number = 0;
        const auto [next, problem] = std::from_chars(at, end, number);
        if (problem != std::errc()) return false;
        into.push_back(number);
        at = next < end && *next == ',' ? next + 1 : next;
        if (next < end && *next != ',') return false;
    }
    return !word.empty();
}

bool HasRightCount(const IconShape& shape) {
    const size_t count = shape.numbers.size();
    switch (shape.kind) {
        case 'r':
            return count == 5;
        case 'c':
            return count == 3;
        case 'a':
            return count == 6;
        case 'p':
            return count >= 6 && count % 2 == 0;
        case 'l':
            return count >= 5 && count % 2 == 1;
        default:
            return false;
    }
}

/// Reads a shape without its closing ";". None when it cannot be read.
std::optional<IconShape> ReadShape(std::string_view text, bool& isTinted) {
    IconShape shape;
    const std::string_view kind = NextWord(text);
    if (kind.size() != 1) return std::nullopt;
    shape.kind = kind[0];
    std::string_view word = NextWord(text);
    while (ReadNumbers(word, shape.numbers)) word = NextWord(text);
    if (!HasRightCount(shape) || !NextWord(text).empty()) return std::nullopt;
    shape.isHole = word == "hole";
    if (word == "tint") isTinted = true;
    if (shape.isHole || word == "tint") return shape;
    const auto color = Palette::Find(word);
    if (!color) return std::nullopt;
    shape.color = *color;
    return shape;
}

std::optional<Icon> ReadIcon(std::string_view shapes) {
    Icon icon;
    while (!shapes.empty()) {
        const size_t end = std::min(shapes.find(';'), shapes.size());
        const auto shape = ReadShape(shapes.substr(0, end), icon.isTinted);
        if (!shape) return std::nullopt;
        icon.shapes.push_back(*shape);
        shapes.remove_prefix(std::min(end + 1, shapes.size()));
    }
    return icon;
}

// Distances from a point to a shape's edge, below 0 inside.

float ToSegment(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 along = b - a;
    const float length2 = glm::dot(along, along);
    const float t = length2 > 0 ? Clamp01(glm::dot(p - a, along) / length2) : 0;
    return glm::length(p - a - along * t);
}

float ToRectangle(Vec2 p, const std::vector<float>& n) {
    const Vec2 half(n[2] / 2, n[3] / 2);
    const float corner = std::min({n[4], half.x, half.y});
    const Vec2 q = glm::abs(p - Vec2(n[0], n[1]) - half) - half + corner;
    return std::min(std::max(q.x, q.y), 0.0f) + glm::length(glm::max(q, Vec2(0))) - corner;
}

float ToPolyline(Vec2 p, const std::vector<float>& n) {
    float nearest = 1e9f;
    for (size_t i = 1; i + 3 < n.size(); i += 2) {
        nearest = std::min(nearest, ToSegment(p, {n[i], n[i + 1]}, {n[i + 2], n[i + 3]}));
    }
    return nearest - n[0] / 2;
}

float ToPolygon(Vec2 p, const std::vector<float>& n) {
    float nearest = 1e9f;
    bool isInside = false;
    for (size_t i = 0, before = n.size() - 2; i < n.size(); before = i, i += 2) {
        const Vec2 a(n[before], n[before + 1]), b(n[i], n[i + 1]);
        nearest = std::min(nearest, ToSegment(p, a, b));
        const bool crosses = (a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x;
        if (crosses) isInside = !isInside;
    }
    return (isInside ? -nearest : nearest) - polygonEdge;
}

float ToArc(Vec2 p, const std::vector<float>& n) {
    const Vec2 fromCenter = p - Vec2(n[1], n[2]);
    const float from = glm::radians(n[4]), sweep = glm::radians(n[5] - n[4]);
    float angle = std::atan2(fromCenter.x, -fromCenter.y) - from;
    angle -= glm::two_pi<float>() * std::floor(angle / glm::two_pi<float>());
    if (angle <= sweep) return std::abs(glm::length(fromCenter) - n[3]) - n[0] / 2;
    const auto end = [&](float at) { return Vec2(std::sin(at), -std::cos(at)) * n[3]; };
    return std::min(glm::distance(fromCenter, end(from)), glm::distance(fromCenter, end(from + sweep))) - n[0] / 2;
}

float ToShape(Vec2 p, const IconShape& shape) {
    switch (shape.kind) {
        case 'r':
            return ToRectangle(p, shape.numbers);
        case 'c':
            return glm::distance(p, Vec2(shape.numbers[0], shape.numbers[1])) - shape.numbers[2];
        case 'p':
            return ToPolygon(p, shape.numbers);
        case 'l':
            return ToPolyline(p, shape.numbers);
        default:
            return ToArc(p, shape.numbers);
    }
}

/// The part of the picture that a shape can touch, in pixels.
struct Area {
    int left, top, right, bottom;
};

Area AreaOf(const IconShape& shape, int size) {
    const auto& n = shape.numbers;
    Vec2 low(1e9f), high(-1e9f);
    const auto add = [&](float x, float y, float reach) {
        low = glm::min(low, Vec2(x - reach, y - reach));
        high = glm::max(high, Vec2(x + reach, y + reach));
    };
    if (shape.kind == 'r') add(n[0], n[1], 0), add(n[0] + n[2], n[1] + n[3], 0);
    if (shape.kind == 'c') add(n[0], n[1], n[2]);
    if (shape.kind == 'a') add(n[1], n[2], n[3] + n[0] / 2);
    if (shape.kind == 'p')
        for (size_t i = 0; i < n.size(); i += 2) add(n[i], n[i + 1], polygonEdge);
    if (shape.kind == 'l')
        for (size_t i = 1; i < n.size(); i += 2) add(n[i], n[i + 1], n[0] / 2);
    const float scale = float(size) / gridSide;
    const auto pixel = [&](float at, int more) { return std::clamp(int(std::floor(at * scale)) + more, 0, size); };
    return {pixel(low.x, -1), pixel(low.y, -1), pixel(high.x, 2), pixel(high.y, 2)};
}

Color Grey(Color color) {
    const float light = color.r * 0.299f + color.g * 0.587f + color.b * 0.114f;
    return {light, light, light, color.a};
}

/// Draws a shape over the pixels, or cuts it out of them.
void DrawShape(const IconShape& shape, Color color, int size, std::vector<Vec4>& pixels) {
    const Area area = AreaOf(shape, size);
    const float unit = gridSide / float(size);
    for (int y = area.top; y < area.bottom; ++y) {
        for (int x = area.left; x < area.right; ++x) {
            const float distance = ToShape(Vec2(float(x) + 0.5f, float(y) + 0.5f) * unit, shape) / unit;
            const float cover = Clamp01(0.5f - distance);
            Vec4& pixel = pixels[size_t(y) * size + x];
            pixel *= 1 - cover;
            if (!shape.isHole) pixel += Vec4(color.r, color.g, color.b, 1) * cover;
        }
    }
}

}  // namespace

std::vector<uint32_t> DrawIcon(const Icon& icon, int size, bool isGrey) {
    std::vector<Vec4> pixels(size_t(size) * size, Vec4(0));
    for (const IconShape& shape : icon.shapes) {
        DrawShape(shape, isGrey && !icon.isTinted ? Grey(shape.color) : shape.color, size, pixels);
    }
    std::vector<uint32_t> packed(pixels.size());
    std::transform(pixels.begin(), pixels.end(), packed.begin(), [](Vec4 p) {
        const auto byte = [](float part) { return uint32_t(Clamp01(part) * 255 + 0.5f); };
        return byte(p.r) | byte(p.g) << 8 | byte(p.b) << 16 | byte(p.a) << 24;
    });
    return packed;
}

bool Icons::Read(std::string_view text) {
    bool isAllRead = true;
    for (const std::string_view line : Split(text, '\n')) {
        if (line.find_first_not_of(" \r") == std::string_view::npos || line[0] == '#') continue;
        const size_t colon = line.find(':');
        const auto icon = colon == std::string_view::npos ? std::nullopt : ReadIcon(line.substr(colon + 1));
        if (!icon) {
            Log::Error("This icon cannot be read: {}", line);
            isAllRead = false;
            continue;
        }
        icons[std::string(line.substr(0, colon))] = {*icon, {}};
    }
    return isAllRead;
}

bool Icons::Load(const std::string& path) {
    const std::optional<std::string> text = ReadFile(path);
    if (!text) Log::Error("The icons in {} cannot be read.", path);
    return text && Read(*text);
}

const Icon* Icons::Find(std::string_view name) const {
    const auto found = icons.find(name);
    return found == icons.end() ? nullptr : &found->second.icon;
}

std::vector<std::string_view> Icons::Names() const {
    std::vector<std::string_view> names;
    for (const auto& [name, entry] : icons) names.push_back(name);
    std::sort(names.begin(), names.end());
    return names;
}

const AtlasPlace* Icons::Image(std::string_view name, int size, bool isGrey) {
    if (generation != atlas.Generation()) {
        generation = atlas.Generation();
        for (auto& [each, entry] : icons) entry.drawn.clear();
    }
    const auto found = icons.find(name);
    if (found == icons.end() || size <= 0) return nullptr;
    Entry& entry = found->second;
    for (const Drawn& drawn : entry.drawn) {
        if (drawn.size == size && drawn.isGrey == isGrey) return &drawn.place;
    }
    const auto place = atlas.Add(size, size, DrawIcon(entry.icon, size, isGrey));
    if (!place) return nullptr;
    entry.drawn.push_back({size, isGrey, *place});
    return &entry.drawn.back().place;
}

}  // namespace harvale
