#pragma once
/// The land of a scene: grass, hills, paths, lakes and what grows there, made from the plan in the scene file. It looks
/// the same every time.

#include "engine/scene/Singletons.h"
#include "farm/scenery/Plants.h"

namespace harvale {

class Ground : public SingletonMono<Ground> {
    HARVALE_COMPONENT(Ground)
public:
    /// Takes out the plants inside the box, seen from above: something will stand there.
    void Clear(const Bounds& area);
    /// A band along that lake's edge.
    std::shared_ptr<Mesh> FoamOn(size_t lake, float width, float repeat) const;

protected:
    void OnClaimed() override;

private:
    void Show(const std::shared_ptr<Mesh>& mesh, bool castsShadow);

    LandscapePlan land;
    std::unique_ptr<Plants> plants;
};

/// Lays the `PlaneView` beside it along the shore of a lake, where its foam drifts.
class LakeAnim : public Component {
    HARVALE_COMPONENT(LakeAnim)
protected:
    void OnStart() override;

private:
    int lake = 0;  // its place in the land's plan
    float width = 0.9F, repeat = 2;
};

/// Clears the ground below its object's collider, wherever the object is put, and lets the camera go there.
class ClearsGround : public Component {
    HARVALE_COMPONENT(ClearsGround)
protected:
    void OnLateFrame() override;

private:
    uint32_t clearedPlace = 0;  // the transform's version
};

}  // namespace harvale
