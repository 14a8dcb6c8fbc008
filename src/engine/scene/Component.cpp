#include "engine/scene/Component.h"

#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"

namespace harvale {

const RecordInfo& Component::Fields() {
    static const RecordInfo info{"Component", nullptr, {HARVALE_FIELD_OF(Component, enabled)}};
    return info;
}

const ComponentType& Component::StaticType() {
    static const std::vector<ComponentAction> none;
    static const ComponentType type{.name = "Component", .fields = &Fields(), .actions = &none, .listed = -1};
    return type;
}

GameObject& Component::object() const {
    if (!owner) throw MissingReference("The object of a destroyed component");
    return *owner;
}

Transform& Component::transform() const {
    return object().transform;
}

RectTransform& Component::rect() const {
    if (!object().rect()) throw MissingReference("The rectangle of an object that is no interface element");
    return *object().rect();
}

bool Component::IsObjectActive() const {
    return owner && owner->IsActive();
}

void Component::SetEnabled(bool enable) {
    if (enabled == enable) return;
    enabled = enable;
    if (!IsObjectActive() || !isCreated) return;
    if (enabled)
        World::Get().SwitchOn(*this);
    else
        World::Get().SwitchOff(*this);
}

void Pin(Component& component) {
    ++component.pins;
}

void Unpin(Component& component) {
    if (--component.pins == 0 && component.isOrphan) delete &component;
}

}  // namespace harvale
