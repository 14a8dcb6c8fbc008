#pragma once
/// The land of a scene: grass, hills, paths, lakes and what grows there, made from the plan in the scene file. The same
/// plan always gives the same land.

#include "engine/scene/Singletons.h"
#include "farm/scenery/Plants.h"

namespace harvale {

class Ground : public SingletonMono<Ground> {
    HARVALE_COMPONENT(Ground)
public:
    /// Removes the plants in an area, seen from above, to make room for an object.
    void Clear(const Bounds& area);
    /// Mesh for the foam: a band along the edge of that lake.
    std::shared_ptr<Mesh> FoamOn(size_t lake, float width, float repeat) const;

protected:
    void OnClaimed() override;

private:
    void Show(const std::shared_ptr<Mesh>& mesh, bool castsShadow);

    LandscapePlan land;
    std::unique_ptr<Plants> plants;
};

/// Gives the `PlaneView` on the same object the shape of a lake's edge, along which its foam drifts.
class LakeAnim : public Component {
    HARVALE_COMPONENT(LakeAnim)
protected:
    void OnStart() override;

private:
    int lake = 0;  // index of the lake in the land's plan
    float width = 0.9F, repeat = 2;
};

/// Removes the plants below its object's collider, wherever the object is put, and lets the camera go there.
class ClearsGround : public Component {
    HARVALE_COMPONENT(ClearsGround)
protected:
    void OnLateFrame() override;

private:
    uint32_t clearedPlace = 0;  // version of the transform when the plants were removed
};

}  // namespace harvale
