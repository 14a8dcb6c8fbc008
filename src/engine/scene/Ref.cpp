#include "engine/scene/Ref.h"

#include <fmt/format.h>

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "engine/scene/World.h"

namespace harvale {
namespace {

/// Finds the component that holds a reference: " in SpinWheelUI.offerTxt". "" for a reference outside of components.
std::string PlaceOf(const void* reference) {
    if (!World::Exists()) return "";
    for (const Ref<Component>& component : World::Get().FindAll<Component>(true)) {
        const ComponentType& type = component->type();
        const uintptr_t offset = uintptr_t(reference) - uintptr_t(component.Get());
        if (offset >= type.size) continue;
        for (const FieldInfo& field : type.referenceFields) {
            if (field.offset == offset) return fmt::format(" in {}.{}", type.name, field.name);
        }
        return fmt::format(" in {}, which HARVALE_DEFINE_COMPONENT doesn't list,", type.name);
    }
    return "";
}

}  // namespace

MissingReference::MissingReference(const std::string& reference)
    : std::logic_error(fmt::format("{} refers to nothing: it was never set, or its object is gone", reference)) {}

void ThrowMissingReference(const std::type_info& type, const void* reference) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    throw MissingReference((name ? name.get() : type.name()) + PlaceOf(reference));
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
