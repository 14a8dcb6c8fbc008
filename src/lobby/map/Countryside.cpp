#include "lobby/map/Countryside.h"

#include <array>
#include <cmath>

namespace harvale {
namespace {

/// Layers of the drawing from bottom to top, all above the continents.
enum Layer {
    Lanes = 3,
    Fields,
    Furrows,
    Banks,
    Foam,
    Water,
    Stream,
    RoadEdges,
    Roads,
    Things,
    MarketPlace,
    CityThings
};

/// A random number from 0 to 1, but always the same one for the same arguments.
float Chance(int x, int y, int what) {
    uint32_t mixed = uint32_t(x) * 0x8DA6B343U ^ uint32_t(y) * 0xD8163841U ^ uint32_t(what) * 0xCB1AB31FU;
    mixed = (mixed ^ mixed >> 16) * 0x7FEB352DU;
    mixed = (mixed ^ mixed >> 15) * 0x846CA68BU;
    return float((mixed ^ mixed >> 16) >> 8) / float(1 << 24);
}

template <class T>
const T& Pick(const std::vector<T>& things, float chance) {
    return things.at(size_t(chance * float(things.size())));
}

// --- Rivers run north, roads run east; each winds about a line of its own --------------------------------------------

struct Course {
    int line;
    bool isRoad;

    static float Spacing(bool isRoad) { return isRoad ? 3.6F : 5.2F; }
    /// The latitude of a road at the longitude `along`, or the longitude of a river at the latitude `along`.
    float At(float along) const {
        const float bend = isRoad ? 2.4F : 1.3F, reach = isRoad ? 0.8F : 2.2F;
        const float part = std::floor(along / bend);
        const float from = Chance(line, int(part), isRoad), to = Chance(line, int(part) + 1, isRoad);
        return Spacing(isRoad) * float(line) + reach * Lerp(from, to, SmoothStep01(along / bend - part));
    }
    Vec2 Place(float along, float aside = 0) const {
        constexpr float step = 0.01F;
        const float slope = (At(along + step) - At(along - step)) / (2 * step);
        const float across = At(along) + aside * std::sqrt(1 + slope * slope);
        return isRoad ? Vec2(along, across) : Vec2(across, along);
    }
};

/// Visits the roads or rivers that may pass within a degree of a place.
template <class Visit>
void ForCoursesNear(float across, bool isRoad, Visit visit) {
    const int last = int(std::floor((across + 1) / Course::Spacing(isRoad)));
    for (int line = last - 1; line <= last; ++line) visit(Course{line, isRoad});
}

bool IsOnCourse(Vec2 place) {
    constexpr float keptFree = 0.24F;
    bool isOn = false;
    for (const bool isRoad : {false, true}) {
        const float along = isRoad ? place.x : place.y, across = isRoad ? place.y : place.x;
        ForCoursesNear(across, isRoad, [&](Course course) { isOn |= std::abs(course.At(along) - across) < keptFree; });
    }
    return isOn;
}

struct Band {
    float width, widthInSea;
    Layer layer;
    const char* color;
};
const std::vector<Band> river{{0.3F, 0, Banks, "sand"},
                              {0.262F, 0, Foam, "foam"},
                              {0.236F, 0.236F, Water, "water"},
                              {0.1F, 0, Stream, "waterDeep"}};
const std::vector<Band> road{{0.15F, 0, RoadEdges, "path"}, {0.12F, 0, Roads, "froth"}};

struct End {
    float along;
    bool isOnLand;
};

void DrawBand(FlatDrawing& drawing, const Course& course, const Band& band, End from, End to) {
    const auto side = [&](End end) { return (end.isOnLand ? band.width : band.widthInSea) / 2; };
    drawing.AddShape(std::array{course.Place(from.along, -side(from)), course.Place(from.along, side(from)),
                                course.Place(to.along, side(to)), course.Place(to.along, -side(to))},
                     band.layer, Palette::Get(band.color));
}

/// If one of the ends is in the sea, moves it back to the shore.
template <class EndAt>
void CutAtShore(End& from, End& to, EndAt endAt) {
    if (from.isOnLand == to.isOnLand) return;
    constexpr int halvings = 5;
    End land = from.isOnLand ? from : to;
    End& sea = from.isOnLand ? to : from;
    for (int i = 0; i < halvings; ++i) {
        const End middle = endAt((land.along + sea.along) / 2);
        (middle.isOnLand ? land : sea) = middle;
    }
    sea = land;
}

/// A corner of a field, moved a little at random. Neighbouring fields share it.
Vec2 FieldCorner(int x, int y) {
    constexpr float crookedness = 0.42F, fieldsInADegree = 2;
    const Vec2 moved(Chance(x, y, 2) - 0.5F, Chance(x, y, 3) - 0.5F);
    return (Vec2(x, y) + crookedness * moved) / fieldsInADegree;
}

Vec2 Middle(std::span<const Vec2, 4> corners) {
    return (corners[0] + corners[1] + corners[2] + corners[3]) / 4.0F;
}

}  // namespace

void Countryside::DrawSquare(FlatDrawing& drawing, int x, int y) const {
    for (int field = 0; field < 4; ++field) DrawField(drawing, 2 * x + field % 2, 2 * y + field / 2);
    DrawCourses(drawing, x, y, false);
    DrawCourses(drawing, x, y, true);
}

void Countryside::DrawField(FlatDrawing& drawing, int x, int y) const {
    constexpr float halfLane = 0.014F, bend = 0.03F;
    const std::array corners{FieldCorner(x, y), FieldCorner(x + 1, y), FieldCorner(x + 1, y + 1),
                             FieldCorner(x, y + 1)};
    for (const Vec2 corner : corners) {
        if (!continents.IsLand(corner)) return;
    }
    drawing.AddShape(corners, Lanes, Palette::Get("froth"));
    std::array<Vec2, 12> edge;
    for (size_t i = 0; i < 4; ++i) {
        const Vec2 before = glm::normalize(corners[(i + 3) % 4] - corners[i]);
        const Vec2 after = glm::normalize(corners[(i + 1) % 4] - corners[i]);
        const Vec2 inner = corners[i] + halfLane * (before + after);
        edge[3 * i] = inner + bend * before;
        edge[3 * i + 1] = inner + 0.3F * bend * (before + after);
        edge[3 * i + 2] = inner + bend * after;
    }
    const Color color = Pick(colors.fields, Chance(x, y, 4));
    drawing.AddShape(edge, Fields, color);

    const Vec2 middle = Middle(corners);
    const float what = Chance(x, y, 5);
    if (what < 0.14F) {
        for (const float height : {0.3F, 0.5F, 0.7F}) {
            const Vec2 left = glm::mix(corners[0], corners[3], height),
                       right = glm::mix(corners[1], corners[2], height);
            const Vec2 from = glm::mix(left, right, 0.2F), to = glm::mix(left, right, 0.8F), wide(0, 0.006F);
            drawing.AddShape(std::array{from - wide, to - wide, to + wide, from + wide}, Furrows,
                             Lerp(color, Palette::Get("wood"), 0.3F));
        }
    } else if (IsOnCourse(middle)) {
        return;
    } else if (what < 0.5F) {
        DrawWood(drawing, middle, x, y);
    } else if (what < 0.74F) {
        for (int house = 0; house < 3; ++house) {
            const Vec2 away(Chance(x, y, 20 + house) - 0.5F, Chance(x, y, 30 + house) - 0.5F);
            DrawHouse(drawing, middle + 0.26F * away, Things, Chance(x, y, 40 + house));
        }
    }
}

void Countryside::DrawWood(FlatDrawing& drawing, Vec2 middle, int x, int y) const {
    const int trees = 3 + int(4 * Chance(x, y, 6));
    for (int tree = 0; tree < trees; ++tree) {
        const Vec2 away(Chance(x, y, 50 + tree) - 0.5F, Chance(x, y, 60 + tree) - 0.5F);
        const Vec2 place = middle + 0.3F * away;
        const float size = Lerp(0.036F, 0.05F, Chance(x, y, 70 + tree));
        const bool isDark = Chance(x, y, 80 + tree) < 0.4F;
        drawing.AddDisc(place - Vec2(0, 0.2F * size), size, Things, Palette::Get("leafDark"));
        drawing.AddDisc(place + Vec2(0, 0.1F * size), 0.88F * size, Things,
                        Palette::Get(isDark ? "leaf" : "leafLight"));
    }
}

/// Draws a roof, whose upper side is lighter.
void Countryside::DrawHouse(FlatDrawing& drawing, Vec2 middle, int layer, float chance) const {
    const Vec2 half(0.05F, 0.036F), ridge(half.x, 0.002F);
    const Color roof = Pick(colors.roofs, chance);
    const auto corners = [&](Vec2 low, Vec2 high) {
        return std::array{middle + low, middle + Vec2(high.x, low.y), middle + high, middle + Vec2(low.x, high.y)};
    };
    drawing.AddShape(corners(-half, ridge), layer, roof);
    drawing.AddShape(corners({-half.x, ridge.y}, half), layer, Lerp(roof, Palette::Get("white"), 0.2F));
}

/// Draws the roads or the rivers of a square. Rivers flow into the sea, roads end at the shore as the map shows it.
void Countryside::DrawCourses(FlatDrawing& drawing, int x, int y, bool isRoad) const {
    constexpr int pieces = 8;
    const int first = isRoad ? x : y, row = isRoad ? y : x;
    ForCoursesNear(float(row) + 0.5F, isRoad, [&](Course course) {
        const auto endAt = [&](float along) { return End{along, continents.IsShownAsLand(course.Place(along))}; };
        for (int piece = 0; piece < pieces; ++piece) {
            End from = endAt(float(first) + float(piece) / pieces), to = endAt(from.along + 1.0F / pieces);
            if (int(std::floor(course.At((from.along + to.along) / 2))) != row) continue;
            if (!from.isOnLand && !to.isOnLand) continue;
            if (isRoad) CutAtShore(from, to, endAt);
            for (const Band& band : isRoad ? road : river) DrawBand(drawing, course, band, from, to);
        }
    });
}

void Countryside::DrawCity(FlatDrawing& drawing, Vec2 middle) const {
    constexpr int houses = 22;
    constexpr float goldenAngle = 2.4F;
    drawing.AddDisc(middle, 0.36F, MarketPlace, Palette::Get("froth"));
    for (int house = 0; house < houses; ++house) {
        const float angle = goldenAngle * float(house), away = 0.07F * std::sqrt(float(house) + 2);
        DrawHouse(drawing, middle + away * Vec2(std::cos(angle), std::sin(angle)), CityThings, Chance(house, 0, 7));
    }
}

}  // namespace harvale
