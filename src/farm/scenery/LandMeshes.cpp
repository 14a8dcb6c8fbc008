#include "farm/scenery/LandMeshes.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/gtc/constants.hpp>

#include "engine/base/Random.h"
#include "engine/draw/Palette.h"

namespace harvale {

namespace {

/// A closed line.
using Ring = std::vector<Vec3>;

// --- Grass -----------------------------------------------------------------------------------------------------------

constexpr float triangle = 1.9F;
/// Corners are moved by at most this share of a triangle, or faces would turn over.
constexpr float shakeShare = 0.3F;
/// Triangles grow with the distance beyond the meadows: nobody sees far ones from nearby.
constexpr float growthShare = 0.075F;

Ring ShakenRing(const Landscape& land, float radius, float size, Random& random) {
    const int count = std::max(6, int(std::lround(glm::two_pi<float>() * radius / size)));
    Ring ring;
    for (int i = 0; i < count; ++i) {
        const float angle = (float(i) + random.Range(-shakeShare, shakeShare)) * glm::two_pi<float>() / float(count);
        const float distance = radius + random.Range(-shakeShare, shakeShare) * size;
        ring.push_back(land.OnGround(land.Middle() + distance * Vec2(std::sin(angle), std::cos(angle))));
    }
    return ring;
}

const Vec4 lightAndDark{0.19F, 0.11F, 0.17F, 0.13F};

Color GrassColor(Vec3 place, Random& random) {
    static const Color grass = Palette::Get("grass"), light = Palette::Get("grassLight"),
                       dark = Palette::Get("grassDark");
    const float patches = 0.95F * PatchesAt({place.x, place.z}, lightAndDark);
    const float share = std::clamp(patches + random.Range(-0.2F, 0.26F), -1.0F, 1.0F);
    return Lerp(grass, share < 0 ? dark : light, std::abs(share));
}

/// Fills the strip between two rings with triangles. Each one continues the ring that is behind.
void AddStrip(FacetedMesh& mesh, const Ring& inner, const Ring& outer, Random& random) {
    size_t in = 0, out = 0;
    while (in < inner.size() || out < outer.size()) {
        const Vec3 a = inner[in % inner.size()], b = outer[out % outer.size()];
        const bool goesOut = float(out) / float(outer.size()) <= float(in) / float(inner.size());
        const Vec3 next = goesOut ? outer[++out % outer.size()] : inner[++in % inner.size()];
        mesh.Add(a, b, next, GrassColor(a, random));
    }
}

// --- Paths -----------------------------------------------------------------------------------------------------------

constexpr float edgeWidth = 0.16F;
/// Heights above the grass, against z-fighting. Where paths meet, the later one lies on top.
constexpr float edgeHeight = 0.02F, pathHeight = 0.035F, pathStep = 0.006F;

void AddRibbon(FacetedMesh& mesh, const Landscape& land, const SmoothCurve& curve, float width, float height,
               const std::function<Color()>& color) {
    const auto corner = [&](size_t i, float side) {
        return land.OnGround(curve.Corners()[i] + curve.SideAt(i) * side * width / 2.0F) + Vec3(0, height, 0);
    };
    for (size_t i = 0; i + 1 < curve.Corners().size(); ++i) {
        const Vec3 a = corner(i, 1), b = corner(i, -1), c = corner(i + 1, -1), d = corner(i + 1, 1);
        mesh.Add(a, b, c, color());
        mesh.Add(a, c, d, color());
    }
}

// --- Lakes -----------------------------------------------------------------------------------------------------------

/// The beach rises to a rim and falls to the water.
constexpr float rimWidth = 0.36F, waterHeight = 0.05F, foamWidth = 0.38F;

class LakeBuilder {
public:
    LakeBuilder(const SmoothCurve& shore, float beach) : shore(shore), beach(beach) {
        for (const Vec2 corner : shore.Corners()) middle += corner / float(shore.Corners().size());
        outwards = shore.Encloses(shore.Corners()[0] + shore.SideAt(0) * 0.05F) ? -1.0F : 1.0F;
    }

    void Build(FacetedMesh& mesh) const {
        const Color sand = Palette::Get("sand"), water = Palette::Get("water"), deep = Palette::Get("waterDeep");
        const Ring edge = Beside(0, waterHeight), foam = Beside(foamWidth, waterHeight),
                   rim = Beside(beach * 0.5F, rimWidth);
        Fill(mesh, Beside(beach, -0.03F), rim, sand);
        Fill(mesh, rim, foam, sand);
        Fill(mesh, foam, edge, Palette::Get("foam"));
        const float depths[] = {1, 0.8F, 0.6F, 0.36F};
        for (int i = 0; i < 4; ++i) {
            const Ring inner = i < 3 ? Shrunk(depths[i + 1]) : Shrunk(0);
            Fill(mesh, Shrunk(depths[i]), inner, Lerp(water, deep, float(i) / 3));
        }
    }

    /// A band on the water along its edge. The texture goes round it a whole number of times.
    std::shared_ptr<Mesh> Foam(float width, float repeat) const {
        const Ring outer = Beside(foamWidth, waterHeight + 0.01F),
                   inner = Beside(foamWidth - width, waterHeight + 0.01F);
        std::vector<MeshVertex> corners;
        std::vector<Vec2> places;
        float way = 0;
        for (size_t i = 0; i <= outer.size(); ++i) {
            const size_t at = i % outer.size();
            if (i > 0) way += glm::distance(outer[at], outer[i - 1]);
            corners.insert(corners.end(), {{outer[at], PackNormal({0, 1, 0})}, {inner[at], PackNormal({0, 1, 0})}});
            places.insert(places.end(), {{way, 0}, {way, 1}});
        }
        for (Vec2& place : places) place.x *= std::round(way / repeat) / way;
        const auto band = std::make_shared<Mesh>(std::move(corners), QuadsAlong(outer.size()));
        band->SetTextureCoordinates(std::move(places));
        return band;
    }

private:
    /// Indices of the faces between two lines, whose corners alternate. All faces look up.
    std::vector<uint32_t> QuadsAlong(size_t count) const {
        std::vector<uint32_t> indices;
        for (uint32_t i = 0; i < count * 2; i += 2) {
            if (outwards > 0)
                indices.insert(indices.end(), {i, i + 2, i + 1, i + 1, i + 2, i + 3});
            else
                indices.insert(indices.end(), {i, i + 1, i + 2, i + 1, i + 3, i + 2});
        }
        return indices;
    }
    Ring Beside(float distance, float height) const {
        Ring line;
        for (size_t i = 0; i < shore.Corners().size(); ++i) {
            const Vec2 place = shore.Corners()[i] + shore.SideAt(i) * outwards * distance;
            line.emplace_back(place.x, height, place.y);
        }
        return line;
    }
    Ring Shrunk(float share) const {
        Ring line;
        for (const Vec2 corner : shore.Corners()) {
            const Vec2 place = middle + (corner - middle) * share;
            line.emplace_back(place.x, waterHeight, place.y);
        }
        return line;
    }
    static void Fill(FacetedMesh& mesh, const Ring& outer, const Ring& inner, Color color) {
        const size_t count = outer.size();
        for (size_t i = 0; i < count; ++i) {
            const size_t next = (i + 1) % count;
            mesh.Add(outer[i], outer[next], inner[next], inner[i], color);
        }
    }

    const SmoothCurve& shore;
    float beach;
    Vec2 middle{0};
    float outwards = 1;
};

}  // namespace

void AddGrass(FacetedMesh& mesh, const Landscape& land) {
    Random random(uint32_t(land.Plan().seed));
    Ring inner{land.OnGround(land.Middle())};
    for (float radius = triangle; radius < land.Radius() + land.Plan().reach;) {
        const float size = triangle + std::max(0.0F, radius - land.Radius() - 12) * growthShare;
        Ring outer = ShakenRing(land, radius, size, random);
        AddStrip(mesh, inner, outer, random);
        inner = std::move(outer);
        radius += size * 0.9F;
    }
}

void AddPaths(FacetedMesh& mesh, const Landscape& land, Color beside) {
    Random random(uint32_t(land.Plan().seed));
    const Color path = Palette::Get("path"), sand = Palette::Get("sand");
    const Color edge = Lerp(path, beside, 0.55F);
    for (size_t i = 0; i < land.Paths().size(); ++i) {
        const float width = land.Plan().paths[i].width;
        AddRibbon(mesh, land, land.Paths()[i], width + 2 * edgeWidth, edgeHeight, [&] { return edge; });
        AddRibbon(mesh, land, land.Paths()[i], width, pathHeight + pathStep * float(i),
                  [&] { return Lerp(path, sand, random.Range(0.0F, 0.35F)); });
    }
}

void AddLakes(FacetedMesh& mesh, const Landscape& land) {
    for (size_t i = 0; i < land.Shores().size(); ++i) {
        if (land.Shores()[i].Corners().size() < 3) continue;
        LakeBuilder(land.Shores()[i], land.Plan().lakes[i].beach).Build(mesh);
    }
}

std::shared_ptr<Mesh> MakeFoam(const Landscape& land, size_t lake, float width, float repeat) {
    return LakeBuilder(land.Shores()[lake], land.Plan().lakes[lake].beach).Foam(width, repeat);
}

}  // namespace harvale
