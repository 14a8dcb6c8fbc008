#include "session/PositionText.h"

#include "engine/base/Log.h"
#include "engine/text/Numbers.h"

namespace harvale {

std::string PositionText::Write(float x, float z, float yaw) {
    return R"({"x":)" + NumberText(x) + R"(,"y":)" + NumberText(z) + R"(,"d":)" + NumberText(yaw) + "}";
}

std::string PositionText::WriteShifted(float x, float z) {
    return "{x:" + NumberText(x) + ",y:" + NumberText(z) + "}";
}

Position PositionText::Read(const std::string& text) {
    const std::optional<Position> position = DecodeMapping<Position>(text);
    if (!position) Log::Warning("No position of a farm object: {}", text);
    return position.value_or(Position());
}

}  // namespace harvale
