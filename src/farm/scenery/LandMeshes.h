#pragma once
/// The land as triangles: grass, paths and lakes.

#include "farm/scenery/FacetedMesh.h"
#include "farm/scenery/Landscape.h"

namespace harvale {

void AddGrass(FacetedMesh& mesh, const Landscape& land);
/// `beside` is the colour of the ground beside the paths: their edges are mixed with it.
void AddPaths(FacetedMesh& mesh, const Landscape& land, Color beside);
void AddLakes(FacetedMesh& mesh, const Landscape& land);
/// A band along a lake's edge. Its texture repeats about every `repeat` units.
std::shared_ptr<Mesh> MakeFoam(const Landscape& land, size_t lake, float width, float repeat);

}  // namespace harvale
