#pragma once
/// The land as triangles: grass, paths and lakes.

#include "farm/scenery/FacetedMesh.h"
#include "farm/scenery/Landscape.h"

namespace harvale {

void AddGrass(FacetedMesh& mesh, const Landscape& land);
void AddPaths(FacetedMesh& mesh, const Landscape& land);
void AddLakes(FacetedMesh& mesh, const Landscape& land);

}  // namespace harvale
