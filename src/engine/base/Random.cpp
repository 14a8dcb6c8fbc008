#include "engine/base/Random.h"

namespace harvale {

Random& Random::Shared() {
    static Random shared;
    return shared;
}

}  // namespace harvale
