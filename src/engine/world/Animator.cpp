#include "engine/world/Animator.h"

#include "engine/base/CatchAndLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/world/MeshView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Animator, Component, (SetTrigger, Play), animation, speed)

namespace {

template <class T>
T& Named(OrderedMap<T>& map, std::string_view name) {
    T* known = FindIn(map, name);
    return known ? *known : map.emplace_back(name, T{}).second;
}

template <class T>
T ValueOf(const OrderedMap<T>& map, std::string_view name) {
    const T* known = FindIn(map, name);
    return known ? *known : T{};
}

Vec3 PlaceOf(const GameObject& object) {
    return object.rect() ? Vec3(object.rect()->AnchoredPosition(), 0) : object.transform.LocalPosition();
}

void PlaceAt(GameObject& object, Vec3 place) {
    if (object.rect())
        object.rect()->SetAnchoredPosition(Vec2(place));
    else
        object.transform.SetLocalPosition(place);
}

}  // namespace

// --- Life ------------------------------------------------------------------------------------------------------------

void Animator::OnEnable() {
    if (!loaded && !animation.empty()) loaded = Animation::Load(animation);
    Reset();
}

void Animator::SetAnimation(std::string name) {
    animation = std::move(name);
    loaded = animation.empty() ? nullptr : Animation::Load(animation);
    ForgetParts();
    Reset();
}

void Animator::UpdateAll() {
    const float seconds = Clock::Get().FrameSeconds();
    for (Animator* animator : World::On<Animator>()) {
        if (animator->loaded && animator->isRunning) animator->Update(seconds * animator->speed);
    }
}

// --- What the game says ----------------------------------------------------------------------------------------------

void Animator::SetTrigger(const std::string& name) {
    if (!loaded || !IsActiveAndEnabled()) return;
    if (!loaded->UsesTrigger(name))
        Log::Warning("Animation {} has no trigger \"{}\"", animation, name);
    else if (std::find(triggers.begin(), triggers.end(), name) == triggers.end())
        triggers.push_back(name);
}

void Animator::ResetTrigger(std::string_view name) {
    std::erase(triggers, name);
}
void Animator::SetBool(std::string_view name, bool value) {
    Named(bools, name) = value;
}
void Animator::SetNumber(std::string_view name, float value) {
    Named(numbers, name) = value;
}

void Animator::CrossFade(std::string_view name, float seconds) {
    if (!loaded) return;
    const int wanted = loaded->FindState(name);
    if (wanted < 0)
        Log::Warning("Animation {} has no state \"{}\"", animation, name);
    else
        EnterState(wanted, seconds);
}

void Animator::Reset() {
    triggers.clear();
    triggers.reserve(4);  // enough for nearly all cases: a running farm must not allocate memory
    bools.clear();
    numbers.clear();
    if (loaded) EnterState(std::max(0, loaded->FindState(loaded->start)), 0);
}

const std::string& Animator::State() const {
    static const std::string none;
    return loaded && state >= 0 ? loaded->states[size_t(state)].first : none;
}

// --- Each frame ------------------------------------------------------------------------------------------------------

void Animator::Update(float seconds) {
    EnterNextState();
    const double from = time;
    time += seconds * Playing().speed;
    fadeLeft = std::max(0.0F, fadeLeft - seconds);
    ShowNow();
    CallOut(from);
}

/// Takes at most one transition a frame: several triggers lead through several states, one after the other.
void Animator::EnterNextState() {
    for (const AnimationTransition& transition : loaded->transitions) {
        if (!IsFulfilled(transition)) continue;
        if (!transition.on.empty()) ResetTrigger(transition.on);
        EnterState(transition.toState, transition.fade);
        return;
    }
}

bool Animator::IsFulfilled(const AnimationTransition& transition) const {
    const bool leadsAway = transition.toState != state || !transition.on.empty();
    if (transition.fromState >= 0 ? transition.fromState != state : !leadsAway) return false;
    if (!transition.on.empty() && std::find(triggers.begin(), triggers.end(), transition.on) == triggers.end())
        return false;
    if (!transition.is.empty() && !ValueOf(bools, transition.is)) return false;
    if (!transition.isNot.empty() && ValueOf(bools, transition.isNot)) return false;
    return !transition.atEnd || HasEnded();
}

bool Animator::HasEnded() const {
    return Playing().blend.empty() || time >= Playing().blend.front().found->seconds;
}

bool Animator::HasPlayedOut() const {
    return !loaded || (HasEnded() && (Playing().blend.empty() || !Playing().blend.front().found->loops));
}

void Animator::EnterState(int next, float seconds) {
    state = next;
    time = 0;
    fade = fadeLeft = seconds;
    for (Part& part : parts) part.from = part.pose;
}

void Animator::ForgetParts() {
    // Puts the remaining parts back into their rest pose first: `FindParts` takes the pose that it finds for the rest
    // pose.
    std::vector<Part> forgotten = std::exchange(parts, {});
    for (Part& part : forgotten) {
        if (part.object) Show(part, std::exchange(part.pose, Pose()));
    }
}

void Animator::FindParts() {
    for (const std::string& name : loaded->parts) {
        Part& part = parts.emplace_back();
        part.object = name.empty() ? Ref<GameObject>(object()) : object().FindDescendant(name);
        if (!part.object) continue;
        const Ref<MeshView> mesh = part.object->GetComponent<MeshView>();
        part.isMirrored = mesh && mesh->isModelPart;
        part.restPosition = part.writtenPosition = PlaceOf(*part.object);
        part.restTurn = part.object->transform.LocalEulerAngles();
        part.restScale = part.object->transform.LocalScale();
    }
}

void Animator::AimAt(const AnimationState& playing) {
    for (Part& part : parts) part.target = {};
    const float value = playing.number.empty() ? 0 : ValueOf(numbers, playing.number);
    const auto& blend = playing.blend;
    size_t next = 0;
    while (next < blend.size() && blend[next].at <= value) ++next;
    if (next == 0 || next == blend.size()) {
        if (!blend.empty()) AddClip(*blend[next == 0 ? 0 : next - 1].found, 1);
        return;
    }
    const float share = (value - blend[next - 1].at) / (blend[next].at - blend[next - 1].at);
    AddClip(*blend[next - 1].found, 1 - share);
    AddClip(*blend[next].found, share);
}

void Animator::AddClip(const AnimationClip& clip, float weight) {
    if (weight <= 0) return;
    const double now = clip.loops ? std::fmod(time, double(clip.seconds)) : std::min(time, double(clip.seconds));
    for (const AnimationTrack& track : clip.tracks) {
        for (const int index : track.places) parts[size_t(index)].target.Add(track, float(now), weight);
    }
}

void Animator::Pose::Add(const AnimationTrack& track, float now, float weight) {
    const auto add = [&](float& value, const Curve& curve, float rest = 0) {
        if (!curve.IsEmpty()) value += (curve.At(now) - rest) * weight;
    };
    add(turn.x, track.turnX);
    add(turn.y, track.turnY);
    add(turn.z, track.turnZ);
    add(move.x, track.moveX);
    add(move.y, track.moveY);
    add(move.z, track.moveZ);
    add(scale, track.scale, 1);
    add(opacity, track.opacity, 1);
    add(shown, track.shown, 1);
}

Animator::Pose Animator::Pose::Mix(const Pose& from, const Pose& to, float t) {
    return {Lerp(from.turn, to.turn, t), Lerp(from.move, to.move, t), Lerp(from.scale, to.scale, t),
            Lerp(from.opacity, to.opacity, t), Lerp(from.shown, to.shown, t)};
}

void Animator::ShowNow() {
    if (!loaded) return;
    if (parts.empty()) FindParts();
    AimAt(Playing());
    const float faded = fadeLeft > 0 ? 1 - fadeLeft / fade : 1;
    // Counts by index: showing a part may create its model, which calls `ForgetParts` and empties the list.
    for (size_t i = 0; i < parts.size(); ++i) {
        Part& part = parts[i];
        const Pose next = faded < 1 ? Pose::Mix(part.from, part.target, faded) : part.target;
        if (next == part.pose || !part.object) continue;
        const Pose last = std::exchange(part.pose, next);
        Show(part, last);
    }
}

void Animator::Show(Part& part, const Pose& last) {
    GameObject& object = *part.object;
    const Pose& pose = part.pose;
    const Vec3 sides = part.isMirrored ? Vec3(-1, 1, 1) : Vec3(1);
    if (pose.move != last.move) {
        // If other code has moved the part since, that is its new rest position.
        if (PlaceOf(object) != part.writtenPosition) part.restPosition = PlaceOf(object);
        PlaceAt(object, part.restPosition + pose.move * sides);
        part.writtenPosition = PlaceOf(object);
    }
    if (pose.turn != last.turn) {
        object.transform.SetLocalEulerAngles(part.restTurn + pose.turn * (part.isMirrored ? Vec3(1, -1, -1) : Vec3(1)));
    }
    if (pose.scale != last.scale) object.transform.SetLocalScale(part.restScale * pose.scale);
    if (pose.opacity != last.opacity) {
        if (const Ref<CanvasGroup> group = object.GetComponent<CanvasGroup>()) group->alpha = pose.opacity;
    }
    if (pose.shown != last.shown) object.SetActive(pose.shown > 0.5F);
}

void Animator::CallOut(double from) {
    const std::shared_ptr<const Animation> kept = loaded;
    const AnimationState& playing = Playing();
    const Ref<Animator> self = this;
    const double to = time;
    for (const AnimationBlend& blend : playing.blend) {
        const double length = blend.found->seconds;
        for (const AnimationCall& call : blend.found->calls) {
            const bool isDue = blend.found->loops
                                   ? std::ceil((to - call.at) / length) > std::ceil((from - call.at) / length)
                                   : (from < call.at && call.at <= to) || (call.at <= 0 && from == 0 && to > 0);
            if (!isDue || !self) continue;
            CatchAndLog(call.call, [&] {
                if (!object().SendMessage(call.call, call.argument))
                    Log::Warning("{} has no operation {}", object().name(), call.call);
            });
        }
    }
}

}  // namespace harvale
