#include "session/PositionText.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/text/Numbers.h"

namespace harvale {
namespace {

/// Neighbours may have stored anything.
bool IsNearFarm(const Position& position) {
    constexpr float farthest = 200;  // the land ends before
    return std::abs(position.x) <= farthest && std::abs(position.y) <= farthest && std::isfinite(position.d);
}

}  // namespace

std::string PositionText::Write(float x, float z, float yaw) {
    return R"({"x":)" + NumberText(x) + R"(,"y":)" + NumberText(z) + R"(,"d":)" + NumberText(yaw) + "}";
}

std::string PositionText::WriteShifted(float x, float z) {
    return "{x:" + NumberText(x) + ",y:" + NumberText(z) + "}";
}

Position PositionText::Read(const std::string& text) {
    const std::optional<Position> position = DecodeMapping<Position>(text);
    if (position && IsNearFarm(*position)) return *position;
    Log::Warning("No position of a farm object: {}", text);
    return {};
}

}  // namespace harvale
