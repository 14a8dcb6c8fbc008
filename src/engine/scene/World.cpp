/*
 * Drives the game frame by frame: it advances the clock, calls components and systems in a fixed
 * order, and at the end of the frame removes what was destroyed and replaces scenes. A component
 * that is switched on gets `OnEnable`, waits for `OnStart` if its type has one, and then joins the
 * lists for the calls its type takes. Component code may switch, create or destroy others at
 * nearly any point, so loops here run by index or over lists taken aside, and check references
 * again after each call. Destruction is gathered in the doomed lists and carried out once the
 * frame's calls are over.
 */
#include "engine/scene/World.h"

#include <algorithm>

#include "engine/base/CatchAndLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneFile.h"

namespace harvale {
namespace {

World* running = nullptr;

}  // namespace

World::World() {
    running = this;
}

World::~World() {
    // Set before anything is removed, so that an `OnDestroy` that asks for a `SingletonDestroy`
    // doesn't create a new object. `running` stays set until the end because that code may still
    // call `Get`.
    isQuitting = isClearing = true;
    while (!roots.empty()) Remove(*roots.back());
    SceneFile::ForgetTemplates();
    LiveTasks::DestroyAll();
    running = nullptr;
}

World& World::Get() {
    if (!running) throw std::logic_error("No game is running");
    return *running;
}

bool World::Exists() {
    return running != nullptr;
}

void World::AddSystem(Moment moment, std::function<void()> system) {
    systems[size_t(moment)].push_back(std::move(system));
}

// Systems of one moment run in the order in which they were added. A system must not add another
// for the same moment while it runs, as that changes the list under this loop.
void World::RunSystems(Moment moment) {
    for (const auto& system : systems[size_t(moment)]) system();
}

// --- One frame -------------------------------------------------------------------------------------------------------

void World::Frame(double seconds) {
    Clock::Get().Step(seconds);
    // Closing gaps moves entries and numbers them anew, so it is done here, before any loop over
    // these lists is under way.
    for (List* calls : {&frameCalls, &secondCalls, &lateCalls, &fixedCalls}) calls->CloseGaps();
    for (List& list : lists) list.CloseGaps();
    RunSystems(Moment::Input);
    RunStarts();
    RunFixedSteps();
    frameCalls.CallAll([](Component& component) { component.OnFrame(); });
    Scheduler::Get().RunFrame();
    RunSystems(Moment::Replies);
    RunSystems(Moment::Animators);
    RunSecond();
    lateCalls.CallAll([](Component& component) { component.OnLateFrame(); });
    RunSystems(Moment::Layout);
    RunSystems(Moment::Drawing);
    Scheduler::Get().RunEndOfFrame();
    RunSystems(Moment::AfterDrawing);
    CarryOutDestruction();
    ContinueSceneLoads();
}

void World::RunFixedSteps() {
    fixedTime += Clock::Get().FrameSeconds();
    // Limits the fixed steps of one frame: after a long frame the game slows down instead of falling ever further
    // behind.
    fixedTime = std::min(fixedTime, 0.34);
    // Time that doesn't fill a step is kept for the next frame: if the step were 0.1, 0.25 seconds
    // would give two steps and leave 0.05. The small tolerance stops rounding from putting off a
    // step that is due.
    for (; fixedTime + 1e-9 >= Clock::fixedStep; fixedTime -= Clock::fixedStep) {
        fixedCalls.CallAll([](Component& component) { component.OnFixedStep(); });
        RunSystems(Moment::Physics);
    }
}

void World::RunSecond() {
    const double now = Clock::Get().RealSeconds();
    if (now < nextSecond) return;
    // Counts from now and not from the time that was due, so missed seconds aren't made up: after
    // a call at 10.4, a frame at 15.0 makes one call and the next is due at 16.0.
    nextSecond = now + 1;
    secondCalls.CallAll([](Component& component) { component.OnSecond(); });
}

void World::RunStarts() {
    // `OnStart` may create components: those start in the same frame, too.
    for (size_t i = 0; i < waitingForStart.size(); ++i) {
        // A copy, because `OnStart` can queue more components and so move the entries of the list.
        const Ref<Component> waiting = waitingForStart[i];
        if (!waiting) continue;
        Component& component = *waiting;
        // Cleared before the check below: a component that was switched off while it waited can
        // then be queued again when it is switched on.
        component.isQueuedForStart = false;
        if (!component.isOn || component.isStarted) continue;
        // Set before the call, so that a component that switches itself off and on in `OnStart`
        // isn't started twice.
        component.isStarted = true;
        CatchAndLog(component.type().name, [&] { component.OnStart(); });
        if (waiting && component.isOn) SwitchOn(component);
    }
    waitingForStart.clear();
}

void World::QueueStart(Component& component) {
    if (component.isQueuedForStart) return;
    component.isQueuedForStart = true;
    const auto startsLater = [&](const Ref<Component>& other) {
        // A lower priority starts first, and equal ones keep their order: 2 joins 0, 5, 5 as 0, 2,
        // 5, 5. The entry that `RunStarts` is working on is no longer marked as queued, which ends
        // the search there and keeps new entries behind it.
        return other && other->isQueuedForStart && other->type().startPriority > component.type().startPriority;
    };
    auto place = waitingForStart.end();
    while (place != waitingForStart.begin() && startsLater(*std::prev(place))) --place;
    waitingForStart.insert(place, component);
}

/// Calls OnEnable when the component was off, and lets it take part in the frame once it has started.
void World::SwitchOn(Component& component) {
    const ComponentType& type = component.type();
    if (!component.isOn) {
        component.isOn = true;
        if (type.listed >= 0) ListOf(type).Add(component);
        CatchAndLog(type.name, [&] { component.OnEnable(); });
        // `OnEnable` may have switched the component off again; joining the lists now would have
        // it called while it is off.
        if (!component.isOn) return;
    }
    if (!component.isStarted && type.hasStart) {
        QueueStart(component);
        return;
    }
    if (type.hasFrame) frameCalls.Add(component);
    if (type.hasSecond) secondCalls.Add(component);
    if (type.hasLateFrame) lateCalls.Add(component);
    if (type.hasFixedStep) fixedCalls.Add(component);
}

void World::SwitchOff(Component& component) {
    if (!component.isOn) return;
    component.isOn = false;
    frameCalls.Remove(component);
    secondCalls.Remove(component);
    lateCalls.Remove(component);
    fixedCalls.Remove(component);
    // Types with a negative `listed` have no list of their own, and `ListOf` must not be asked for
    // one.
    if (component.listPlace >= 0) ListOf(component.type()).Remove(component);
    CatchAndLog(component.type().name, [&] { component.OnDisable(); });
}

World::List& World::ListOf(const ComponentType& type) {
    while (lists.size() <= size_t(type.listed)) lists.push_back({&Component::listPlace});
    return lists[size_t(type.listed)];
}

void World::List::Add(Component& component) {
    if (component.*place >= 0) return;
    component.*place = int32_t(list.size());
    list.push_back(&component);
}

// Leaves a null in place of the entry, so the other components keep their numbers and a running
// `CallAll` doesn't skip any.
void World::List::Remove(Component& component) {
    if (component.*place < 0) return;
    list[size_t(component.*place)] = nullptr;
    component.*place = -1;
    ++gaps;
}

/// Keeps the gaps while they are at most a quarter of the list: numbering thousands of components anew costs more.
void World::List::CloseGaps() {
    // With 100 entries, 25 gaps stay and 26 are closed.
    if (gaps * 4 <= list.size()) return;
    std::erase(list, nullptr);
    for (size_t i = 0; i < list.size(); ++i) list[i]->*place = int32_t(i);
    gaps = 0;
}

// An exception ends only the call that threw it: with three components of which the second fails,
// the failure is logged and the loop goes on with the third. The `try` stands outside the inner
// loop and is entered again only after a failure. Components switched off earlier in the same
// round are null by now and are passed over.
template <class Call>
void World::List::CallAll(Call call) {
    // Components added in this loop are first called in the next one.
    const size_t count = list.size();
    for (size_t i = 0; i < count;) {
        Component* failed = nullptr;
        try {
            for (; i < count; ++i) {
                if ((failed = list[i])) call(*failed);
            }
        } catch (const std::exception& error) {
            Log::Fault("{} failed: {}", failed->type().name, error.what());
            ++i;
        }
    }
}

// --- Destruction -----------------------------------------------------------------------------------------------------

void World::CarryOutDestruction() {
    // Objects that are destroyed in an `OnDestroy` go in the same frame, too.
    while (!doomedObjects.empty() || !doomedComponents.empty()) {
        // Taken out of the member first, since an `OnDestroy` may add to it during the loop; the
        // outer loop picks up what was added. References to things that are already gone, such as
        // those listed twice, are empty and skipped.
        const auto components = std::exchange(doomedComponents, {});
        for (const Ref<Component>& component : components) {
            if (component) Remove(*component);
        }
        const auto objects = std::exchange(doomedObjects, {});
        for (const Ref<GameObject>& object : objects) {
            if (object) Remove(*object);
        }
    }
}

// Children go before the object's own components, the last ones first, so an `OnDestroy` still
// finds the components of the objects above it.
void World::Remove(GameObject& object) {
    const Ref<GameObject> self = object;
    object.isActiveSelf = false;
    object.UpdateActive(false);
    if (!self) return;  // an `OnDisable` has already destroyed it
    while (!object.children_.empty()) Remove(*object.children_.back());
    while (!object.components_.empty()) Remove(*object.components_.back());
    object.Detach();
    delete &object;
}

// The order matters: `OnDisable` comes first, then routines and delayed calls end, so that none of
// them outlives the component. `OnDestroy` runs while `owner` is still set and can use the object.
void World::Remove(Component& component) {
    SwitchOff(component);
    Scheduler::Get().StopAllOf(component);
    Scheduler::Get().CancelCallsOf(component);
    if (component.isCreated) CatchAndLog(component.type().name, [&] { component.OnDestroy(); });
    GameObject* object = component.owner;
    std::erase(object->components_, &component);
    if (object->rect_ == &component) object->rect_ = nullptr;
    component.owner = nullptr;
    component.Expire();
    // While something still pins the component, its memory must stay, so it is only marked as an
    // orphan here.
    if (component.pins == 0)
        delete &component;
    else
        component.isOrphan = true;
}

// --- Scenes ----------------------------------------------------------------------------------------------------------

std::string World::SceneName(int index) const {
    if (index >= 0 && size_t(index) < sceneNames.size()) return sceneNames[size_t(index)];
    Log::Error("There is no scene {}", index);
    return {};
}

int World::ActiveSceneIndex() const {
    const auto found = std::find(sceneNames.begin(), sceneNames.end(), activeScene);
    return found == sceneNames.end() ? -1 : int(found - sceneNames.begin());
}

void World::LoadScene(const std::string& name) {
    // Skips the frame of waiting that a load in the background has, so the scene is replaced the
    // next time `ContinueSceneLoads` gets to it.
    LoadSceneInBackground(name).state->progress = 0.9F;
}
void World::LoadScene(int index) {
    LoadScene(SceneName(index));
}
SceneLoad World::LoadSceneInBackground(int index) {
    return LoadSceneInBackground(SceneName(index));
}

SceneLoad World::LoadSceneInBackground(const std::string& name) {
    SceneLoad load;
    load.state = std::make_shared<SceneLoad::State>();
    load.state->scene = name;
    // An empty name, which `SceneName` returns for an unknown index, counts as finished at once
    // and loads nothing. The returned load shares its state with the queued one, which is how a
    // caller follows the progress.
    if (name.empty())
        load.state->progress = 1;
    else
        sceneLoads.push_back(load);
    return load;
}

bool World::IsSceneOver() const {
    const auto isComing = [](const SceneLoad& load) { return !load.state->isHeld; };
    return !activeScene.empty() && std::ranges::any_of(sceneLoads, isComing);
}

void World::ContinueSceneLoads() {
    // Scenes are small files: a load in the background takes one frame in which it reports 0.9, then the scene is
    // replaced unless it is held.
    for (size_t i = 0; i < sceneLoads.size();) {
        SceneLoad::State& load = *sceneLoads[i].state;
        if (load.progress < 0.9F) {
            load.progress = 0.9F;
            ++i;
        } else if (load.isHeld) {
            ++i;
        } else {
            // The copy keeps the state alive after the entry is erased. The entry goes first
            // because replacing the scene runs component code that may queue further loads. `i`
            // stays, as the next load has moved to its place.
            const SceneLoad done = sceneLoads[i];
            sceneLoads.erase(sceneLoads.begin() + std::ptrdiff_t(i));
            ReplaceScene(done.state->scene);
            done.state->progress = 1;
        }
    }
}

void World::ReplaceScene(const std::string& name) {
    isClearing = true;
    for (size_t i = roots.size(); i-- > 0;) {
        // Removing one root can make others disappear, so the index is checked against the present
        // size each time.
        if (i < roots.size() && !roots[i]->isPersistent) Remove(*roots[i]);
    }
    // Still part of the clearing: what was doomed along the way is gone before the new scene
    // loads.
    CarryOutDestruction();
    isClearing = false;
    activeScene = name;
    SceneFile::Load(name);
}

// For "/Farm/Barn/Door", looks for "Barn/Door" below each root named "Farm" until one has it.
Ref<GameObject> World::FindObject(std::string_view path) const {
    if (path.starts_with('/')) path.remove_prefix(1);
    const size_t slash = path.find('/');
    for (GameObject* root : roots) {
        if (root->name() != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return root;
        if (const Ref<GameObject> found = root->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

// --- The player leaves -----------------------------------------------------------------------------------------------

void World::Pause(bool isPaused) {
    // Makes `OnSecond` due in the next frame after the player returns.
    if (!isPaused) nextSecond = 0;
    for (const Ref<Component>& component : FindAll<Component>()) {
        if (component) CatchAndLog(component->type().name, [&] { component->OnPause(isPaused); });
    }
}

void World::Quit() {
    if (isQuitting) return;
    // Set before the calls, so that a second `Quit` from within an `OnQuit` returns at once.
    isQuitting = true;
    for (const Ref<Component>& component : FindAll<Component>()) {
        if (component) CatchAndLog(component->type().name, [&] { component->OnQuit(); });
    }
}

}  // namespace harvale
