#include "farm/scenery/FacetedMesh.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace harvale {

size_t FacetedMesh::HashOfCorner::operator()(const Corner& corner) const {
    const std::hash<float> hash;
    return hash(corner.position.x) * 31 + hash(corner.position.z) * 17 + hash(corner.position.y);
}

uint32_t FacetedMesh::Piece::PlaceOf(Vec3 corner) {
    const auto [place, isNew] = places.try_emplace({corner}, uint32_t(vertices.size()));
    if (isNew) {
        vertices.push_back({corner});
        isTaken.push_back(false);
    }
    return place->second;
}

void FacetedMesh::Add(Vec3 a, Vec3 b, Vec3 c, Color color) {
    const float area = glm::cross(b - a, c - a).y;
    if (area == 0) return;
    if (area < 0) std::swap(b, c);
    const Vec3 middle = (a + b + c) / 3.0F;
    Piece& piece = pieces[{int(std::floor(middle.x / pieceSize)), int(std::floor(middle.z / pieceSize))}];
    std::array<uint32_t, 3> corners{piece.PlaceOf(a), piece.PlaceOf(b), piece.PlaceOf(c)};
    // A face takes the colour of its last corner: no two faces may share that one.
    for (int turn = 0; turn < 2 && piece.isTaken[corners[2]]; ++turn)
        std::rotate(corners.begin(), corners.begin() + 1, corners.end());
    if (piece.isTaken[corners[2]]) {
        piece.vertices.push_back(piece.vertices[corners[2]]);
        piece.isTaken.push_back(false);
        corners[2] = uint32_t(piece.vertices.size() - 1);
    }
    piece.isTaken[corners[2]] = true;
    piece.vertices[corners[2]].color = PackColor(color);
    piece.indices.insert(piece.indices.end(), corners.begin(), corners.end());
}

std::vector<std::shared_ptr<Mesh>> FacetedMesh::TakePieces() {
    std::vector<std::shared_ptr<Mesh>> meshes;
    for (auto& [place, piece] : pieces) {
        meshes.push_back(std::make_shared<Mesh>(std::move(piece.vertices), std::move(piece.indices)));
        meshes.back()->UpdateNormals();
    }
    pieces.clear();
    return meshes;
}

}  // namespace harvale
