#include "engine/host/Services.h"

#include <stdexcept>
#include <utility>

namespace harvale {

Services Services::current;

Services Services::Replace(Services next) {
    return std::exchange(current, std::move(next));
}

void Services::ThrowMissing() {
    throw std::logic_error("This service has not been set up");
}

}  // namespace harvale
