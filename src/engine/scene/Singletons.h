#pragma once
/// Components of which there is one, reached through `T::instance()`:
///
///     class GameManager : public SingletonMono<GameManager> { ... };
///     GameManager::instance()->PauseCameraMovement();
///
/// A second instance that is created while one exists removes itself, except for `SingletonShown`; its object stays.
/// `exists()` looks for an instance without creating one. The second template argument is the base class, when that
/// isn't `Component`.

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
    /// Called for the one instance when it is created. Override it in place of `OnCreate`.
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

/// Lives with its scene. `instance()` is none when the scene has no such component, or its object was never active.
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
    /// Classes that override this call it first.
    void OnClaimed() override { this->object().KeepAcrossScenes(); }
    void OnRefused() override {}  // no warning: the scene that contains it may be loaded again
};

/// Lives with its scene. When there is no instance, `instance()` creates one on a new object, without any of its
/// references set. While a scene is being cleared or the game ends, `instance()` creates nothing and may return none.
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

/// For components of which each farm has one: `instance()` is the one that was enabled last, that of the shown farm.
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
