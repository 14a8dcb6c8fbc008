#pragma once
/// A thing in a scene: a name, a place, children, and the components that make it do something.

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace harvale {

class GameObject final : public Referable {
public:
    /// Makes an active object: last child of the parent, or at the root of the current scene.
    static Ref<GameObject> Create(std::string name, Ref<GameObject> parent = {});
    /// Copies an object with all below it. References to objects inside the original lead to their copies, others stay
    /// the same. Handlers bound in the scene file are copied, those added by code are not. If the copy is active,
    /// `OnCreate` and `OnEnable` run before this returns.
    static Ref<GameObject> Clone(GameObject& original, Ref<GameObject> parent = {});
    static Ref<GameObject> Clone(GameObject& original, Vec3 position, Quat rotation, Ref<GameObject> parent = {});
    /// Destroys the object at the end of the frame; until then, references to it still work.
    static void Destroy(Ref<GameObject> object);
    /// Removes one component; its object and the others stay.
    static void Destroy(Ref<Component> component);
    /// Don't call it from `OnCreate` or `OnEnable` of the object's own components.
    static void DestroyImmediately(Ref<GameObject> object);

    const std::string& name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    const std::string& tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    const std::string& layer() const { return layer_; }
    void SetLayer(std::string layer) { layer_ = std::move(layer); }
    /// Never 0, and never given to another object.
    int InstanceId() const { return instanceId; }

    Transform transform{*this};
    /// Null when this is no interface element.
    RectTransform* rect() const { return rect_; }

    bool IsActiveSelf() const { return isActiveSelf; }
    /// True when the object and all its parents are active.
    bool IsActive() const { return isActive; }
    void SetActive(bool active);

    GameObject* parent() const { return parent_; }
    const std::vector<GameObject*>& children() const { return children_; }
    size_t ChildCount() const { return children_.size(); }
    /// None when there are fewer children.
    Ref<GameObject> Child(size_t index) const;
    /// A child by name or path ("Header/Title"); none when there is none.
    Ref<GameObject> Find(std::string_view path) const;
    /// The first object of that name anywhere below, in depth-first order.
    Ref<GameObject> FindDescendant(std::string_view name, bool ignoreCase = false) const;
    /// With `keepPlace` the object keeps its place in the world, otherwise its place relative to its parent.
    void SetParent(Ref<GameObject> parent, bool keepPlace = true);
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(~size_t(0)); }
    bool IsBelow(const GameObject& ancestor) const;
    void DestroyChildren();

    template <class T>
    Ref<T> AddComponent() {
        return static_cast<T*>(AddComponent(T::StaticType()));
    }
    Component* AddComponent(const ComponentType& type);
    const std::vector<Component*>& components() const { return components_; }

    /// The first component of the type or of one derived from it; none when there is none.
    template <class T>
    Ref<T> GetComponent() const {
        return static_cast<T*>(FindComponent(T::StaticType()));
    }
    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> found = GetComponent<T>();
        return found ? found : AddComponent<T>();
    }
    /// The first component of the type on this object or below it, depth first.
    template <class T>
    Ref<T> GetComponentInChildren(bool alsoInactive = false) const {
        return static_cast<T*>(FindDescendantComponent(T::StaticType(), alsoInactive));
    }
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool alsoInactive = false) const {
        std::vector<Ref<T>> found;
        ForEachDescendant(T::StaticType(), alsoInactive, [&](Component& c) { found.push_back(static_cast<T&>(c)); });
        return found;
    }
    /// The nearest component of the type on this object or a parent.
    template <class T>
    Ref<T> GetComponentInParent() const {
        return static_cast<T*>(FindAncestorComponent(T::StaticType()));
    }

    Component* FindComponent(const ComponentType& type) const;
    Component* FindDescendantComponent(const ComponentType& type, bool alsoInactive) const;
    Component* FindAncestorComponent(const ComponentType& type) const;
    void ForEachDescendant(const ComponentType& type, bool alsoInactive,
                           const std::function<void(Component&)>& visit) const;

    /// Calls an operation by name on the first component of this object that has it. False when none has.
    bool SendMessage(std::string_view action, const JsonValue& argument = {});

    /// Lets the object survive scene changes, and moves it to the root.
    void KeepAcrossScenes();

    /// The parent of all templates: never active, in no scene, only there for copying.
    static GameObject& TemplateRoot();
    bool IsTemplateRoot() const { return this == templateRoot; }
    /// Takes an object out of the templates into the current scene.
    void Release();
    static void FreeTemplates();

private:
    friend class World;
    friend class Component;
    friend class Cloner;
    friend class SceneReader;
    friend class RectTransform;

    explicit GameObject(std::string name);
    ~GameObject() override;
    std::vector<GameObject*>& Siblings() const;
    void Attach(GameObject* parent);
    void Detach();
    void UpdateActive(bool isParentActive);
    void Activate(Component& component);

    void SetDormant(bool dormant);
    static inline GameObject* templateRoot = nullptr;

    std::string name_, tag_, layer_;
    std::vector<GameObject*> children_;
    std::vector<Component*> components_;
    GameObject* parent_ = nullptr;
    RectTransform* rect_ = nullptr;
    int instanceId;
    bool isActiveSelf = true;
    bool isActive = false;
    bool isDormant = false;  // part of a template that only serves for copying
    bool isSlot = false;     // a file that builds on this one puts its children here
    bool isDoomed = false;
    bool isPersistent = false;
};

template <class T>
Ref<T> Component::GetComponent() const {
    return object().GetComponent<T>();
}

}  // namespace harvale
