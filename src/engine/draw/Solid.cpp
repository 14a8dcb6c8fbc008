#include "engine/draw/Solid.h"

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

namespace harvale {

namespace {

/// Solids below these sizes get fewer corners: nobody sees the difference.
constexpr float thin = 0.3F, smallSphere = 0.24F;

using Face = std::vector<int>;  // indices of corners; by the right-hand rule, the normal points outwards

/// A solid of size 1 around the origin, its triangles ready for a flat mesh. Faces are ordered so that each finds a
/// free corner to carry its normal; only spheres have more faces than corners, and get additional ones.
struct UnitSolid {
    std::vector<Vec3> corners;
    std::vector<uint32_t> triangles;

    UnitSolid(std::vector<Vec3> points, const std::vector<Face>& faces) : corners(std::move(points)) {
        std::vector<bool> isTaken(corners.size());
        for (const Face& face : faces) AddFace(face, LeaderOf(face, isTaken));
    }

private:
    struct Leader {
        size_t place;  // index in the face
        uint32_t corner;
    };

    /// The corner that carries the face's normal, and that of no other face. Copies a corner when none is free.
    Leader LeaderOf(const Face& face, std::vector<bool>& isTaken) {
        for (size_t i = 0; i < face.size(); ++i) {
            if (isTaken[face[i]]) continue;
            isTaken[face[i]] = true;
            return {i, uint32_t(face[i])};
        }
        corners.push_back(corners[face[0]]);
        return {0, uint32_t(corners.size() - 1)};
    }

    void AddFace(const Face& face, Leader leader) {
        for (size_t i = 1; i + 1 < face.size(); ++i) {
            const auto corner = [&](size_t step) { return uint32_t(face[(leader.place + step) % face.size()]); };
            triangles.insert(triangles.end(), {corner(i), corner(i + 1), leader.corner});
        }
    }
};

UnitSolid MakeBox() {
    std::vector<Vec3> corners;
    for (int i = 0; i < 8; ++i) corners.push_back(Vec3(i & 1, i >> 1 & 1, i >> 2) - 0.5F);
    return {corners, {{0, 1, 5, 4}, {4, 5, 7, 6}, {1, 0, 2, 3}, {5, 1, 3, 7}, {0, 4, 6, 2}, {2, 6, 7, 3}}};
}

UnitSolid MakePrism() {
    return {{{-0.5F, -0.5F, 0.5F},
             {0.5F, -0.5F, 0.5F},
             {0, 0.5F, 0.5F},
             {-0.5F, -0.5F, -0.5F},
             {0.5F, -0.5F, -0.5F},
             {0, 0.5F, -0.5F}},
            {{3, 4, 1, 0}, {0, 1, 2}, {4, 3, 5}, {1, 4, 5, 2}, {3, 0, 2, 5}}};
}

/// A ring of corners around the y axis, at the height `y`.
std::vector<Vec3> Ring(int sides, float y) {
    std::vector<Vec3> corners;
    for (int i = 0; i < sides; ++i) {
        const float angle = glm::two_pi<float>() * float(i) / float(sides);
        corners.emplace_back(std::sin(angle) / 2, y, std::cos(angle) / 2);
    }
    return corners;
}

Face Disc(int sides, int first, bool looksUp) {
    Face face;
    for (int i = 0; i < sides; ++i) face.push_back(first + (looksUp ? i : sides - 1 - i));
    return face;
}

UnitSolid MakeCylinder(int sides) {
    std::vector<Vec3> corners = Ring(sides, -0.5F);
    const std::vector<Vec3> upper = Ring(sides, 0.5F);
    corners.insert(corners.end(), upper.begin(), upper.end());
    std::vector<Face> faces{Disc(sides, sides, true), Disc(sides, 0, false)};
    for (int i = 0; i < sides; ++i) faces.push_back({i, (i + 1) % sides, sides + (i + 1) % sides, sides + i});
    return {corners, faces};
}

UnitSolid MakeCone(int sides) {
    std::vector<Vec3> corners = Ring(sides, -0.5F);
    corners.emplace_back(0, 0.5F, 0);
    std::vector<Face> faces{Disc(sides, 0, false)};
    for (int i = 0; i < sides; ++i) faces.push_back({i, (i + 1) % sides, sides});
    return {corners, faces};
}

struct Icosahedron {
    std::vector<Vec3> corners;
    std::vector<Face> faces;

    Icosahedron() {
        const float t = (1 + std::sqrt(5.0F)) / 2;
        corners = {{-1, t, 0},  {1, t, 0},  {-1, -t, 0}, {1, -t, 0}, {0, -1, t},  {0, 1, t},
                   {0, -1, -t}, {0, 1, -t}, {t, 0, -1},  {t, 0, 1},  {-t, 0, -1}, {-t, 0, 1}};
        faces = {{0, 11, 5},  {0, 5, 1},  {0, 1, 7},  {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4},
                 {11, 10, 2}, {10, 7, 6}, {7, 1, 8},  {3, 9, 4},  {3, 4, 2},   {3, 2, 6}, {3, 6, 8},
                 {3, 8, 9},   {4, 9, 5},  {2, 4, 11}, {6, 2, 10}, {8, 6, 7},   {9, 8, 1}};
        for (Vec3& corner : corners) corner = glm::normalize(corner) * 0.5F;
    }

    int MiddleOf(int a, int b) {
        const auto [place, isNew] = middles.try_emplace(std::minmax(a, b), int(corners.size()));
        if (isNew) corners.push_back(glm::normalize(corners[a] + corners[b]) * 0.5F);
        return place->second;
    }
    void Split() {
        std::vector<Face> finer;
        for (const Face& f : faces) {
            const int a = MiddleOf(f[0], f[1]), b = MiddleOf(f[1], f[2]), c = MiddleOf(f[2], f[0]);
            finer.insert(finer.end(), {{f[0], a, c}, {f[1], b, a}, {f[2], c, b}, {a, b, c}});
        }
        faces = std::move(finer);
    }

private:
    std::map<std::pair<int, int>, int> middles;
};

UnitSolid MakeSphere(bool isSplit) {
    Icosahedron ball;
    if (isSplit) ball.Split();
    return {ball.corners, ball.faces};
}

const UnitSolid* Find(const SolidShape& solid) {
    static const UnitSolid box = MakeBox(), prism = MakePrism(), sphere = MakeSphere(true), ball = MakeSphere(false),
                           cylinder = MakeCylinder(12), rod = MakeCylinder(6), cone = MakeCone(9), spike = MakeCone(5);
    const bool isThin = std::max(solid.size.x, solid.size.z) < thin;
    const bool isSmall = std::max({solid.size.x, solid.size.y, solid.size.z}) < smallSphere;
    if (solid.shape == "box") return &box;
    if (solid.shape == "prism") return &prism;
    if (solid.shape == "sphere") return isSmall ? &ball : &sphere;
    if (solid.shape == "cylinder") return isThin ? &rod : &cylinder;
    if (solid.shape == "cone") return isThin ? &spike : &cone;
    return nullptr;
}

Mat4 PlaceOf(const SolidShape& solid) {
    Mat4 place = glm::translate(glm::scale(Mat4(1), Vec3(solid.scale)), solid.position);
    place = glm::rotate(place, glm::radians(solid.rotation.x), {1, 0, 0});
    place = glm::rotate(place, glm::radians(solid.rotation.y), {0, 1, 0});
    place = glm::rotate(place, glm::radians(solid.rotation.z), {0, 0, 1});
    return glm::scale(place, solid.size);
}

}  // namespace

bool AppendSolid(Mesh& mesh, const SolidShape& solid, Color color, const Mat4& place) {
    const UnitSolid* unit = Find(solid);
    if (!unit) return false;
    const Mat4 toMesh = place * PlaceOf(solid);
    const bool isMirrored = glm::determinant(glm::mat3(toMesh)) < 0;
    std::vector<MeshVertex>& vertices = mesh.EditVertices();
    std::vector<uint32_t>& indices = mesh.EditIndices();
    const auto first = uint32_t(vertices.size());
    for (Vec3 corner : unit->corners) {
        if (corner.y > 0 && solid.top != 1) corner *= Vec3(solid.top, 1, solid.top);
        vertices.push_back({Vec3(toMesh * Vec4(corner, 1)), 0, PackColor(color)});
    }
    for (size_t i = 0; i < unit->triangles.size(); i += 3) {
        const uint32_t* corner = &unit->triangles[i];
        indices.insert(indices.end(), {first + corner[isMirrored], first + corner[!isMirrored], first + corner[2]});
    }
    return true;
}

}  // namespace harvale
