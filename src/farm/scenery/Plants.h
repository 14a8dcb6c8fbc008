#pragma once
/// Trees, flowers and stones of the land, joined into a few meshes. Plants that stand in the way of a field or a
/// building can be removed. For scenery that stays for good and needs no shadows, use `MeshCombiner`.

#include <functional>
#include <map>

#include "engine/base/Bounds.h"
#include "engine/draw/Model.h"
#include "farm/scenery/Landscape.h"

namespace harvale {

class Plants {
public:
    using FindModel = std::function<std::shared_ptr<const Model>(std::string_view name)>;
    Plants(const Landscape& land, const FindModel& findModel);

    /// One mesh for each square piece of the land.
    const std::vector<std::shared_ptr<Mesh>>& Pieces() const { return meshes; }
    /// Removes everything that grows inside the box, seen from above.
    void Clear(const Bounds& area);

private:
    /// Where one plant stands, and which indices of its piece it owns.
    struct Planted {
        Vec2 place;
        size_t piece, firstIndex, indexCount;
    };
    void Scatter(const Landscape& land, const Scattering& scattering, const FindModel& findModel, class Random& random);
    void Plant(const Landscape& land, const Model& model, const PlantedTree& tree);
    size_t PieceAt(Vec2 place);

    std::vector<std::shared_ptr<Mesh>> meshes;
    std::map<std::pair<int, int>, size_t> pieces;
    std::vector<Planted> planted;
};

}  // namespace harvale
