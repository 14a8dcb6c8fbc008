#pragma once
/// A model of the game: a body, and parts that move by themselves. It stands on y = 0 and looks to +z.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Mesh.h"

namespace harvale {

struct ModelPart {
    std::string name;
    int carrier = -1;  ///< index of the part that this one moves with, always a smaller one; -1: the model itself
    Vec3 pivot{0};     ///< point in the model about which the part turns
    std::shared_ptr<Mesh> mesh;  ///< mesh around the pivot; null for a mark, which only names a place
};

struct Model {
    std::string name;
    std::shared_ptr<Mesh> body;  ///< what never moves by itself; may be empty
    std::vector<ModelPart> parts;
    std::shared_ptr<Mesh> whole;  ///< body and parts joined, for a model that stands still

    const Bounds& Box() const { return whole->Box(); }
    /// Null when there is no such part.
    const ModelPart* FindPart(std::string_view part) const;
    /// The part's position relative to its carrier: where to put the part's object.
    Vec3 PlaceOnCarrier(const ModelPart& part) const {
        return part.carrier < 0 ? part.pivot : part.pivot - parts[part.carrier].pivot;
    }
};

}  // namespace harvale
