#include "engine/ui/ElementKind.h"

#include <typeinfo>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Pointer.h"

namespace harvale {
namespace {

ElementKind::Role RoleOf(const ComponentType& type) {
    if (type.Is(Graphic::StaticType())) return ElementKind::IsGraphic;
    if (type.Is(Canvas::StaticType())) return ElementKind::IsCanvas;
    if (type.Is(CanvasGroup::StaticType())) return ElementKind::IsCanvasGroup;
    if (type.Is(Clip::StaticType())) return ElementKind::IsClip;
    if (type.Is(Raycaster::StaticType())) return ElementKind::IsRaycaster;
    if (type.Is(LayoutGroup::StaticType())) return ElementKind::IsLayoutGroup;
    if (type.Is(SizeFitter::StaticType())) return ElementKind::IsSizeFitter;
    if (type.Is(LayoutElement::StaticType())) return ElementKind::IsLayoutElement;
    return ElementKind::Other;
}

}  // namespace

ElementKind ElementKind::Examine(const Component& component) {
    const char* start = reinterpret_cast<const char*>(&component);
    ElementKind kind;
    kind.role = RoleOf(component.type());
    if (const auto* target = dynamic_cast<const PointerTarget*>(&component)) {
        kind.pointerTarget = reinterpret_cast<const char*>(target) - start;
    }
    if (const auto* source = dynamic_cast<const LayoutSource*>(&component)) {
        kind.layoutSource = reinterpret_cast<const char*>(source) - start;
    }
    return kind;
}

const ElementKind& ElementKind::Of(const Component& component) {
    // `all` knows every class, by the address of its type_info. Asking it for each component of each frame is too slow:
    // `nearby` holds a copy at a place that follows from that address. Two classes with the same place take turns.
    struct Known {
        const std::type_info* type = nullptr;
        const ElementKind* kind = nullptr;
    };
    static std::array<Known, 1024> nearby;
    static std::unordered_map<const std::type_info*, ElementKind> all;

    const std::type_info* type = &typeid(component);
    Known& known = nearby[(reinterpret_cast<uintptr_t>(type) >> 4) % nearby.size()];
    if (known.type != type) {
        auto found = all.find(type);
        if (found == all.end()) found = all.emplace(type, Examine(component)).first;
        known = {type, &found->second};
    }
    return *known.kind;
}

PointerTarget* ElementKind::AsPointerTarget(Component& component) {
    const std::ptrdiff_t distance = Of(component).pointerTarget;
    if (distance == NONE) return nullptr;
    return reinterpret_cast<PointerTarget*>(reinterpret_cast<char*>(&component) + distance);
}

const LayoutSource* ElementKind::AsLayoutSource(const Component& component) {
    const std::ptrdiff_t distance = Of(component).layoutSource;
    if (distance == NONE) return nullptr;
    return reinterpret_cast<const LayoutSource*>(reinterpret_cast<const char*>(&component) + distance);
}

}  // namespace harvale
