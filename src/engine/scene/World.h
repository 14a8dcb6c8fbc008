#pragma once
/// All scene objects of the running game, the frame that moves them, and the scenes that come and go.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

/// The moments of a frame, in order. Systems plug into them: input, physics, the network, animators, layout, drawing.
enum class Moment { Input, Physics, Replies, Animators, Layout, Drawing, AfterDrawing };

/// A scene load that runs in the background. Copies name the same load.
class SceneLoad {
public:
    /// 0 to 0.9 while it loads, 0.9 as long as it is held, 1 once the scene is there.
    float Progress() const { return state ? state->progress : 1; }
    bool IsDone() const { return !state || state->progress >= 1; }
    /// A held load stays at 0.9 and does not replace the scene until it is released.
    void Hold() { state->isHeld = true; }
    void Release() { state->isHeld = false; }

private:
    friend class World;
    struct State {
        std::string scene;
        float progress = 0;
        bool isHeld = false;
    };
    std::shared_ptr<State> state;
};

class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    /// The running one. A test makes one world after another.
    static World& Get();
    static bool Exists();

    /// Systems of one moment run in the order in which they were added.
    void AddSystem(Moment moment, std::function<void()> system);

    /// One frame of this length, in the order that `docs/architecture.md` gives.
    void Frame(double seconds);

    /// Names of the scenes by their build index; the loader finds `scenes/NAME.json`.
    void SetSceneNames(std::vector<std::string> names) { sceneNames = std::move(names); }
    const std::vector<std::string>& SceneNames() const { return sceneNames; }
    /// Replaces the scene at the end of this frame.
    void LoadScene(const std::string& name);
    void LoadScene(int index);
    SceneLoad LoadSceneInBackground(const std::string& name);
    SceneLoad LoadSceneInBackground(int index);
    const std::string& ActiveScene() const { return activeScene; }
    int ActiveSceneIndex() const;

    /// Objects without a parent, in order.
    const std::vector<GameObject*>& Roots() const { return roots; }
    /// Living components of a type in the order of the scene; inactive objects only when asked for.
    template <class T>
    std::vector<Ref<T>> FindAll(bool alsoInactive = false) const {
        std::vector<Ref<T>> found;
        for (const GameObject* root : roots) {
            root->ForEachBelow(T::StaticType(), alsoInactive,
                               [&](Component& c) { found.push_back(static_cast<T&>(c)); });
        }
        return found;
    }
    Ref<GameObject> FindObject(std::string_view path) const;

    /// The player leaves the app or comes back; the player quits.
    void Pause(bool isPaused);
    void Quit();
    bool IsQuitting() const { return isQuitting; }
    /// While a scene goes away nothing may create single instances on demand.
    bool IsClearing() const { return isClearing; }

private:
    friend class GameObject;
    friend class Component;
    struct Calls {
        std::vector<Component*> list;
        int32_t Component::*place;
        bool hasGaps = false;
        void Add(Component& component);
        void Remove(Component& component);
        template <class Call>
        void RunAll(Call call);
    };

    void SwitchOn(Component& component);
    void SwitchOff(Component& component);
    void QueueStart(Component& component);
    void RunStarts();
    void RunFixedSteps();
    void RunSystems(Moment moment);
    void CarryOutDestruction();
    void Remove(Component& component);
    void Remove(GameObject& object);
    void ContinueSceneLoads();
    void ReplaceScene(const std::string& name);
    std::string SceneName(int index) const;

    std::vector<std::function<void()>> systems[size_t(Moment::AfterDrawing) + 1];
    std::vector<GameObject*> roots;
    Calls frameCalls{{}, &Component::framePlace}, lateCalls{{}, &Component::latePlace},
        fixedCalls{{}, &Component::fixedPlace};
    std::vector<Ref<Component>> waitingForStart;
    std::vector<Ref<GameObject>> doomedObjects;
    std::vector<Ref<Component>> doomedComponents;
    std::vector<SceneLoad> sceneLoads;
    std::vector<std::string> sceneNames;
    std::string activeScene;
    double fixedTime = 0;
    bool isClearing = false;
    bool isQuitting = false;
};

}  // namespace harvale
