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

protected:
    void OnCreate() override;

private:
    void Show(const std::shared_ptr<Mesh>& mesh, bool castsShadow);

    LandscapePlan land;
    std::unique_ptr<Plants> plants;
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
