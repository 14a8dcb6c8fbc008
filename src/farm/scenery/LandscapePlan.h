#pragma once
/// What the land looks like, as a scene file describes it. All places are x and z in the world.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// A round piece of flat land. Hills rise where no meadow is.
struct Meadow {
    Vec2 middle{0};
    float radius = 24;
    HARVALE_RECORD(Meadow, middle, radius)
};

struct Path {
    float width = 1.8F;
    std::vector<Vec2> points;  ///< the path runs smoothly through all of them
    HARVALE_RECORD(Path, width, points)
};

struct Lake {
    std::vector<Vec2> shore;  ///< the edge of the water
    float beach = 2;          ///< width of the sand around it
    HARVALE_RECORD(Lake, shore, beach)
};

/// Plants and stones scattered by chance.
struct Scattering {
    std::vector<std::string> models;
    int count = 0;
    float from = -100, to = 0;  ///< distance to the edge of the meadows; below 0 inside them
    float smallest = 1, largest = 1;
    float room = 0.5F;  ///< least distance to paths and beaches
    bool growsInDrifts = false;
    HARVALE_RECORD(Scattering, models, count, from, to, smallest, largest, room, growsInDrifts)
};

/// A plant at an exact place: {"model": "pine", "at": [24, 11], "size": 1.2}.
struct PlantedTree {
    std::string model;
    Vec2 at{0};
    float size = 1, turn = 0;
    HARVALE_RECORD(PlantedTree, model, at, size, turn)
};

struct LandscapePlan {
    int seed = 1;
    float reach = 60;  ///< how far the land goes on beyond the meadows
    float hills = 10;  ///< height of the highest hills
    std::vector<Meadow> meadows;
    std::vector<Path> paths;
    std::vector<Lake> lakes;
    std::vector<Scattering> scattered;
    std::vector<PlantedTree> trees;
    HARVALE_RECORD(LandscapePlan, seed, reach, hills, meadows, paths, lakes, scattered, trees)
};

}  // namespace harvale
