#pragma once
/// The lake as it is seen from the side, cut open: the meadow behind it with its trees, the water as a wall, and the
/// sandy ground that rises to both shores. It looks the same every time.
///
/// The camera looks along +z; the hook moves at z = 0.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class FacetedMesh;
class Random;

/// Plants in a row behind the water.
struct ShorePlants {
    std::vector<std::string> models;
    int count = 0;
    float from = 0, to = 0;  ///< distance behind the water
    float smallest = 1, largest = 1;
    HARVALE_RECORD(ShorePlants, models, count, from, to, smallest, largest)
};

class LakeLand : public Component {
    HARVALE_COMPONENT(LakeLand)
protected:
    void OnCreate() override;

private:
    float FloorAt(float x, float z) const;
    float MeadowAt(float x, float z) const;
    void AddFloor(FacetedMesh& mesh, Random& random) const;
    void AddMeadow(FacetedMesh& mesh, Random& random) const;
    void ShowWater();
    bool IsClearing(float x, float z) const;
    void Plant(const ShorePlants& plants, Random& random);
    void Show(FacetedMesh& mesh);

    int seed = 1;
    Vec2 reach{-96, 190};   ///< x of the left and the right end of floor and water; the meadow is wider
    Vec2 shores{-66, 146};  ///< x of the left and the right shore
    float waterLevel = -3, depth = 36;
    float back = 8;  ///< z of the wall of water
    float meadowDepth = 190, hills = 14;
    std::vector<ShorePlants> plants;
    std::vector<Vec3> clearings;  ///< x, z and radius of places where nothing grows
};

}  // namespace harvale
