#include "minigames/fishing/FishingRodString.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingRodString, Component, StartPoint, EndPoint, lineRenderer, ropeSegLen, maxSegments,
                         segmentLength, lineWidth)

namespace {

constexpr float piecesPerUnit = 3.2F;
constexpr int stringPasses = 40;  ///< how often each step corrects the length of the pieces
constexpr float shortest = 1e-5F;

Vec2 PlaceOf(const Ref<GameObject>& end) {
    return Vec2(end->transform.Position());
}

}  // namespace

void FishingRodString::OnStart() {
    if (!lineRenderer) lineRenderer = GetComponent<LineView>();
    lineRenderer->SetWidth(lineWidth);
    const Vec2 start = PlaceOf(StartPoint);
    for (int i = 0; i < maxSegments; ++i) ropeSegments.emplace_back(start - Vec2(0, ropeSegLen * float(i)));
}

void FishingRodString::OnFixedStep() {
    const float length = glm::distance(StartPoint->transform.Position(), EndPoint->transform.Position());
    Lengthen(size_t(length * piecesPerUnit) + 2);
    Simulate();
}

/// Sets the number of pieces. New ones start at the hook: pieces that were in use before still have old positions.
void FishingRodString::Lengthen(size_t count) {
    const size_t before = size_t(segmentLength);
    segmentLength = int(count);
    if (ropeSegments.size() < count) ropeSegments.resize(count);
    for (size_t i = before; i < count; ++i) ropeSegments[i] = RopeSegment(PlaceOf(EndPoint));
}

void FishingRodString::Simulate() {
    const Vec2 fall(0, -float(Clock::fixedStep));
    for (int i = 0; i < segmentLength; ++i) {
        RopeSegment& piece = ropeSegments[size_t(i)];
        const Vec2 movement = piece.posNow - piece.posOld;
        piece.posOld = piece.posNow;
        piece.posNow += movement + fall;
    }
    for (int pass = 0; pass < stringPasses; ++pass) ApplyConstraint();
}

void FishingRodString::ApplyConstraint() {
    ropeSegments[0].posNow = PlaceOf(StartPoint);
    ropeSegments[size_t(segmentLength) - 1].posNow = PlaceOf(EndPoint);
    for (size_t i = 0; i + 1 < size_t(segmentLength); ++i) {
        Vec2 &first = ropeSegments[i].posNow, &second = ropeSegments[i + 1].posNow;
        const Vec2 way = first - second;
        const float distance = glm::length(way);
        if (distance <= shortest) continue;
        const Vec2 change = way * ((distance - ropeSegLen) / distance);
        if (i == 0) {
            second += change;
        } else {
            first -= change * 0.5F;
            second += change * 0.5F;
        }
    }
}

void FishingRodString::OnLateFrame() {
    DrawRope();
}

/// Attaches the ends to rod and hook in every frame, also between fixed steps. The simulation has no z: along the line,
/// it changes evenly from the rod's to the hook's.
void FishingRodString::DrawRope() {
    const Vec3 start = StartPoint->transform.Position(), end = EndPoint->transform.Position();
    points.clear();
    for (int i = 0; i < segmentLength; ++i) {
        const float share = float(i) / float(segmentLength - 1);
        points.emplace_back(ropeSegments[size_t(i)].posNow, glm::mix(start.z, end.z, share));
    }
    points.front() = start;
    points.back() = end;
    lineRenderer->SetPoints(points);
}

}  // namespace harvale
