#include "engine/base/Random.h"

namespace harvale {

Vec3 Random::PointInSphere() {
    Vec3 point;
    do {
        point = {Range(-1.0F, 1.0F), Range(-1.0F, 1.0F), Range(-1.0F, 1.0F)};
    } while (glm::dot(point, point) > 1);
    return point;
}

Random& Random::Shared() {
    static Random shared;
    return shared;
}

}  // namespace harvale
