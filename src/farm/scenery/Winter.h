#pragma once
/// The land in winter: snow on the grass and in the trees. The server says when it is winter, with the data that it
/// sends at the start.

#include <string>

#include "engine/draw/Mesh.h"

namespace harvale {

struct Winter {
    static bool IsNow();

    /// Name of the model that is shown for a plant in winter.
    static std::string ModelFor(std::string_view plant);
    static void CoverGrass(Mesh& grass);
    static void CoverLeaves(Mesh& plants);
};

}  // namespace harvale
