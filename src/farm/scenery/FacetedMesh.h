#pragma once
/// Collects triangles that each have a colour of their own, and sorts them into square pieces of the land: pieces out
/// of view need not be drawn.

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/Mesh.h"

namespace harvale {

class FacetedMesh {
public:
    /// Side length of a piece.
    explicit FacetedMesh(float pieceSize = 32) : pieceSize(pieceSize) {}

    /// The order of the corners does not matter: all faces look up.
    void Add(Vec3 a, Vec3 b, Vec3 c, Color color);
    /// A face with four corners, in their order around it.
    void Add(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Color color) {
        Add(a, b, c, color);
        Add(a, c, d, color);
    }
    std::vector<std::shared_ptr<Mesh>> TakePieces();

private:
    struct Corner {
        Vec3 position;
        bool operator==(const Corner&) const = default;
    };
    struct HashOfCorner {
        size_t operator()(const Corner& corner) const;
    };
    struct Piece {
        std::vector<MeshVertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<bool> isTaken;  // true for corners that hold the colour of a face
        std::unordered_map<Corner, uint32_t, HashOfCorner> places;
        uint32_t PlaceOf(Vec3 corner);
    };

    float pieceSize;
    std::map<std::pair<int, int>, Piece> pieces;
};

}  // namespace harvale
