#pragma once
/// The fishing line: a rope between the rod's tip and the hook that hangs, swings and tightens.

#include <vector>

#include "engine/scene/GameObject.h"
#include "engine/world/LineView.h"

namespace harvale {

class FishingRodString : public Component {
    HARVALE_COMPONENT(FishingRodString)
public:
    /// A piece of the rope, seen from the side.
    struct RopeSegment {
        Vec2 posNow{0}, posOld{0};
        explicit RopeSegment(Vec2 place = Vec2(0)) : posNow(place), posOld(place) {}
    };

protected:
    void OnStart() override;
    void OnFixedStep() override;
    void OnLateFrame() override;

private:
    void Lengthen(size_t count);
    void Simulate();
    void ApplyConstraint();
    void DrawRope();

    Needed<GameObject> StartPoint, EndPoint;
    Ref<LineView> lineRenderer;
    float ropeSegLen = 0.25F;
    int maxSegments = 100;   ///< pieces made at the start; long throws add more
    int segmentLength = 12;  ///< pieces in use
    float lineWidth = 0.05F;
    std::vector<RopeSegment> ropeSegments;
    std::vector<Vec3> points;
};

}  // namespace harvale
