#include "engine/scene/GameObject.h"

#include <algorithm>

#include "engine/base/CatchAndLog.h"
#include "engine/base/Log.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/World.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

int lastInstanceId = 0;

}  // namespace

GameObject::GameObject(std::string name) : name_(std::move(name)), instanceId(++lastInstanceId) {}
GameObject::~GameObject() = default;

Ref<GameObject> GameObject::Create(std::string name, Ref<GameObject> parent) {
    auto* object = new GameObject(std::move(name));
    object->Attach(parent.Get());
    object->UpdateActive(parent ? parent->IsActive() : true);
    return object;
}

void GameObject::Destroy(Ref<GameObject> object) {
    if (!object || object->isDoomed) return;
    object->isDoomed = true;
    World::Get().doomedObjects.push_back(object);
}

void GameObject::Destroy(Ref<Component> component) {
    if (component) World::Get().doomedComponents.push_back(component);
}

void GameObject::DestroyImmediately(Ref<GameObject> object) {
    if (object) World::Get().Remove(*object);
}

void GameObject::DestroyChildren() {
    for (GameObject* child : children_) Destroy(Ref<GameObject>(child));
}

// --- Tree ------------------------------------------------------------------------------------------------------------

std::vector<GameObject*>& GameObject::Siblings() const {
    return parent_ ? parent_->children_ : World::Get().roots;
}

void GameObject::Attach(GameObject* parent) {
    parent_ = parent;
    isDormant = parent && parent->isDormant;
    Siblings().push_back(this);
}

void GameObject::Detach() {
    std::erase(Siblings(), this);
    parent_ = nullptr;
}

void GameObject::SetParent(Ref<GameObject> parent, bool keepPlace) {
    if (parent == parent_) return;
    if (parent && (parent == this || parent->IsBelow(*this))) {
        Log::Error("{} cannot go below itself", name_);
        return;
    }
    const Vec3 position = transform.Position();
    const Quat rotation = transform.Rotation();
    const Vec3 scale = transform.LossyScale();
    Detach();
    Attach(parent.Get());
    transform.MarkMoved();
    if (rect_) rect_->Changed();
    if (keepPlace) {
        const Vec3 parentScale = parent ? parent->transform.LossyScale() : Vec3(1);
        transform.SetLocalScale(scale / glm::max(parentScale, Vec3(1e-9F)));
        transform.SetRotation(rotation);
        transform.SetPosition(position);
    }
    UpdateActive(parent ? parent->IsActive() : true);
}

size_t GameObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return size_t(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void GameObject::SetSiblingIndex(size_t index) {
    auto& siblings = Siblings();
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::ptrdiff_t(std::min(index, siblings.size())), this);
}

bool GameObject::IsBelow(const GameObject& ancestor) const {
    for (const GameObject* above = parent_; above; above = above->parent_) {
        if (above == &ancestor) return true;
    }
    return false;
}

Ref<GameObject> GameObject::Child(size_t index) const {
    return index < children_.size() ? children_[index] : nullptr;
}

Ref<GameObject> GameObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (GameObject* child : children_) {
        if (child->name_ != first) continue;
        if (slash == std::string_view::npos) return child;
        if (const Ref<GameObject> found = child->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

Ref<GameObject> GameObject::FindDescendant(std::string_view name, bool ignoreCase) const {
    for (GameObject* child : children_) {
        if (ignoreCase ? EqualsIgnoreCase(child->name_, name) : child->name_ == name) return child;
        if (const Ref<GameObject> found = child->FindDescendant(name, ignoreCase)) return found;
    }
    return {};
}

// --- Activity --------------------------------------------------------------------------------------------------------

void GameObject::SetActive(bool active) {
    if (isActiveSelf == active) return;
    isActiveSelf = active;
    UpdateActive(parent_ ? parent_->isActive : true);
}

void GameObject::UpdateActive(bool isParentActive) {
    const bool active = isParentActive && isActiveSelf && !isDormant;
    if (active == isActive) return;
    isActive = active;
    // Checks after each call whether to go on: components can change these lists, switch the object on or off again, or
    // destroy it.
    const Ref<GameObject> self = this;
    const auto goesOn = [&] { return self && isActive == active; };
    for (size_t i = 0; goesOn() && i < components_.size(); ++i) {
        Component& component = *components_[i];
        if (active) {
            Activate(component);
            continue;
        }
        World::Get().SwitchOff(component);
        if (self) Scheduler::Get().StopAllOf(component);
    }
    for (size_t i = 0; goesOn() && i < children_.size();) {
        const GameObject* child = children_[i];
        children_[i]->UpdateActive(active);
        // A child that calls `KeepAcrossScenes` in `OnCreate` leaves this list.
        if (self && i < children_.size() && children_[i] == child) ++i;
    }
}

void GameObject::Activate(Component& component) {
    if (!component.isCreated) {
        component.isCreated = true;
        CatchAndLog(component.type().name, [&] { component.OnCreate(); });
    }
    if (component.enabled) World::Get().SwitchOn(component);
}

void GameObject::KeepAcrossScenes() {
    isPersistent = true;
    if (parent_) SetParent({}, true);
}

GameObject& GameObject::TemplateRoot() {
    if (!templateRoot) {
        templateRoot = new GameObject("Templates");
        templateRoot->isDormant = true;
    }
    return *templateRoot;
}

void GameObject::FreeTemplates() {
    if (GameObject* root = std::exchange(templateRoot, nullptr)) World::Get().Remove(*root);
}

void GameObject::Release() {
    Detach();
    Attach(nullptr);
    SetDormant(false);
    UpdateActive(true);
}

void GameObject::SetDormant(bool dormant) {
    isDormant = dormant;
    for (GameObject* child : children_) child->SetDormant(dormant);
}

// --- Components ------------------------------------------------------------------------------------------------------

Component* GameObject::AddComponent(const ComponentType& type) {
    if (!type.create) {
        Log::Error("{} cannot be added to {}: it is an abstract type", type.name, name_);
        return nullptr;
    }
    Component* component = type.create();
    component->owner = this;
    components_.push_back(component);
    if (type.Is(RectTransform::StaticType())) {
        rect_ = static_cast<RectTransform*>(component);
        transform.MarkMoved();
    }
    if (isActive) Activate(*component);
    return component;
}

Component* GameObject::FindComponent(const ComponentType& type) const {
    for (Component* component : components_) {
        if (component->type().Is(type)) return component;
    }
    return nullptr;
}

Component* GameObject::FindDescendantComponent(const ComponentType& type, bool alsoInactive) const {
    if (!alsoInactive && !isActive) return nullptr;
    if (Component* here = FindComponent(type)) return here;
    for (const GameObject* child : children_) {
        if (Component* below = child->FindDescendantComponent(type, alsoInactive)) return below;
    }
    return nullptr;
}

Component* GameObject::FindAncestorComponent(const ComponentType& type) const {
    for (const GameObject* object = this; object; object = object->parent_) {
        if (Component* found = object->FindComponent(type)) return found;
    }
    return nullptr;
}

void GameObject::ForEachDescendant(const ComponentType& type, bool alsoInactive,
                                   const std::function<void(Component&)>& visit) const {
    if (!alsoInactive && !isActive) return;
    for (Component* component : components_) {
        if (component->type().Is(type)) visit(*component);
    }
    for (const GameObject* child : children_) child->ForEachDescendant(type, alsoInactive, visit);
}

bool GameObject::SendMessage(std::string_view action, const JsonValue& argument) {
    for (Component* component : components_) {
        if (const ComponentAction* found = component->type().FindAction(action)) {
            found->call(*component, argument);
            return true;
        }
    }
    return false;
}

}  // namespace harvale
