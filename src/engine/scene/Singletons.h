#pragma once
/// Components of which there is one, reached through `T::instance()`:
///
///     class GameManager : public SingletonMono<GameManager> { ... };    GameManager::instance()->Move();
///
/// A second instance that is created while one exists removes itself, which the log tells; its object stays. `exists()`
/// asks without creating. Another base than `Component`, such as `Panel`, comes as the second type.

#include "engine/base/Log.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"

namespace harvale {

/// What the first three kinds share.
template <class T, class Base>
class SingletonBase : public Base {
public:
    static bool exists() { return bool(slot); }

protected:
    /// In place of `OnCreate`: what the one instance does at its creation.
    virtual void OnClaimed() {}
    virtual void OnRefused() {
        Log::Warning("{} removes its {}: there is one already", this->object().name(), T::StaticType().name);
    }
    void OnCreate() final {
        if (slot && slot != this) {
            OnRefused();
            GameObject::Destroy(Ref<Component>(this));
            this->SetEnabled(false);
            return;
        }
        slot = static_cast<T*>(this);
        Base::OnCreate();
        OnClaimed();
    }

    static inline Ref<T> slot;
};

/// Lives with its scene. None when the scene has no such component.
template <class T, class Base = Component>
class SingletonMono : public SingletonBase<T, Base> {
public:
    static Ref<T> instance() { return SingletonBase<T, Base>::slot; }
};

/// Keeps its object across scene changes.
template <class T, class Base = Component>
class Singleton : public SingletonBase<T, Base> {
public:
    static Ref<T> instance() { return SingletonBase<T, Base>::slot; }

protected:
    /// A derived class that overrides it calls this first.
    void OnClaimed() override { this->object().KeepAcrossScenes(); }
    void OnRefused() override {}  // each scene brings another one
};

/// Lives with its scene, and is made when somebody asks for it: a bare object without any of its references set.
/// Nothing is made while a scene goes away; then it reads as none.
template <class T, class Base = Component>
class SingletonDestroy : public SingletonBase<T, Base> {
public:
    static Ref<T> instance() {
        if (!SingletonBase<T, Base>::slot && World::Exists() && !World::Get().IsClearing() &&
            !World::Get().IsQuitting()) {
            GameObject::Create(std::string(T::StaticType().name))->template AddComponent<T>();
        }
        return SingletonBase<T, Base>::slot;
    }
};

/// For what each farm has one of: that of the shown farm counts, which is the one that was switched on last.
template <class T, class Base = Component>
class SingletonShown : public Base {
public:
    static Ref<T> instance() { return slot; }
    static bool exists() { return bool(slot); }

protected:
    void OnEnable() final {
        slot = static_cast<T*>(this);
        Base::OnEnable();
    }

private:
    static inline Ref<T> slot;
};

}  // namespace harvale
