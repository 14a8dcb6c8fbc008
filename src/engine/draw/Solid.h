#pragma once
/// One of the few simple solids that every model is made of, as a file of models describes it.

#include <string>

#include "engine/draw/Mesh.h"
#include "engine/json/Fields.h"

namespace harvale {

struct SolidShape {
    std::string shape;  ///< "box", "cylinder", "cone", "sphere" or "prism" (a gable roof, its ridge along z)
    Vec3 size{1}, position{0};
    Vec3 rotation{0};  ///< degrees, about z first, then y, then x
    std::string colour;
    float top = 1;  ///< width of the upper face of boxes and cylinders against the lower one
    HARVALE_RECORD(SolidShape, shape, size, position, rotation, colour, top)

    float scale = 1;  ///< scale of the whole model: changes size and position
};

/// Adds the solid to the mesh, whose normals must be updated when all are in. False when there is no such shape.
bool AppendSolid(Mesh& mesh, const SolidShape& solid, Color color, const Mat4& place);

}  // namespace harvale
