#pragma once
/// The land as triangles: grass, paths and lakes.

#include "farm/scenery/FacetedMesh.h"
#include "farm/scenery/Landscape.h"

namespace harvale {

void AddGrass(FacetedMesh& mesh, const Landscape& land);
/// `beside`: the colour of what grows at their edges.
void AddPaths(FacetedMesh& mesh, const Landscape& land, Color beside);
void AddLakes(FacetedMesh& mesh, const Landscape& land);
/// A band along a lake's edge, for a texture of that length.
std::shared_ptr<Mesh> MakeFoam(const Landscape& land, size_t lake, float width, float repeat);

}  // namespace harvale
