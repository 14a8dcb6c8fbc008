#pragma once
/// Components of which there is one, reached through `T::instance()`:
///
///     class GameManager : public SingletonMono<GameManager> { ... };    GameManager::instance()->Move();
///
/// A second instance that is created while one exists removes itself; its object stays. `exists()` asks without
/// creating.

#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"

namespace harvale {

/// What the three kinds share. A class with work of its own at creation overrides `OnCreate` and calls the base's
/// first; a superfluous second instance does that work too, but gets no start and no frame calls.
template <class T>
class SingletonBase : public Component {
public:
    static bool exists() { return bool(slot); }

protected:
    void OnCreate() override {
        if (slot && slot != this) {
            GameObject::Destroy(Ref<Component>(this));
            SetEnabled(false);
            return;
        }
        slot = static_cast<T*>(this);
    }

    static inline Ref<T> slot;
};

/// Lives with its scene. None when the scene has no such component.
template <class T>
class SingletonMono : public SingletonBase<T> {
public:
    static Ref<T> instance() { return SingletonBase<T>::slot; }
};

/// Keeps its object across scene changes.
template <class T>
class Singleton : public SingletonBase<T> {
public:
    static Ref<T> instance() { return SingletonBase<T>::slot; }

protected:
    void OnCreate() override {
        SingletonBase<T>::OnCreate();
        if (SingletonBase<T>::slot == this) this->object().KeepAcrossScenes();
    }
};

/// Lives with its scene, and is made when somebody asks for it: a bare object without any of its references set.
/// Nothing is made while a scene goes away; then it reads as none.
template <class T>
class SingletonDestroy : public SingletonBase<T> {
public:
    static Ref<T> instance() {
        if (!SingletonBase<T>::slot && World::Exists() && !World::Get().IsClearing() && !World::Get().IsQuitting()) {
            GameObject::Create(std::string(T::StaticType().name))->template AddComponent<T>();
        }
        return SingletonBase<T>::slot;
    }
};

}  // namespace harvale
