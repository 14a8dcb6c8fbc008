#include "engine/scene/Ref.h"

#include <fmt/format.h>

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace harvale {

MissingReference::MissingReference(const char* type)
    : std::logic_error(fmt::format("{} refers to nothing: it was never set, or its object is gone", type)) {}

void ThrowMissingReference(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    throw MissingReference(name ? name.get() : type.name());
}

Referable::Referable() {
    if (freeSlots.empty()) {
        slot = uint32_t(generations.size());
        generations.push_back(1);
    } else {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
}

Referable::~Referable() {
    Expire();
    freeSlots.push_back(slot);
}

void Referable::Expire() {
    if (isExpired) return;
    isExpired = true;
    if (++generations[slot] == 0) generations[slot] = 1;
}

}  // namespace harvale
