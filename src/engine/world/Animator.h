#pragma once
/// Plays an animation on an object and its parts: animals and people as well as panels and toasts.
///
///     animator->SetTrigger("Walk_slow");      // stays set until a transition uses it
///     animator->SetNumber("Blend", 0.5F);
///     animator->CrossFade("eat", 0.25F);
///
/// Runs in game time, after `OnFrame` and before `OnLateFrame`. When its object is activated, it begins anew in the
/// first state; a trigger on a hidden object does nothing.

#include "engine/scene/GameObject.h"
#include "engine/world/Animation.h"

namespace harvale {

class Animator : public Component {
    HARVALE_COMPONENT(Animator)
public:
    using ListedAs = Animator;

    float speed = 1;

    const std::string& Name() const { return animation; }
    void SetAnimation(std::string name);

    void SetTrigger(const std::string& name);
    void ResetTrigger(std::string_view name);
    void SetBool(std::string_view name, bool value);
    void SetNumber(std::string_view name, float value);

    /// Begins a state at once. An unknown name is logged and changes nothing.
    void Play(const std::string& state) { CrossFade(state, 0); }
    void CrossFade(std::string_view state, float seconds);
    /// Returns to the first state, and clears all triggers, flags and numbers.
    void Reset();
    const std::string& State() const;
    /// Makes the animator look for its parts again, as after a change of the model.
    void ForgetParts();

    /// Moves all animators. The world calls it once a frame, at `Moment::Animators`.
    static void UpdateAll();

protected:
    void OnEnable() override;
    /// True when the state has played to its end and doesn't loop, and when there is nothing to play.
    bool HasPlayedOut() const;
    /// Moves all parts into the present pose, also while the animator doesn't run.
    void ShowNow();
    bool isRunning = true;

private:
    /// The difference between a part and its rest pose.
    struct Pose {
        Vec3 turn{0}, move{0};
        float scale = 1, opacity = 1, shown = 1;
        bool operator==(const Pose&) const = default;
        void Add(const AnimationTrack& track, float time, float weight);
        static Pose Mix(const Pose& from, const Pose& to, float t);
    };
    struct Part {
        Ref<GameObject> object;
        bool isMirrored = false;  // true for parts of models, whose x axis points the other way
        Vec3 restPosition{0}, restTurn{0}, restScale{1}, writtenPosition{0};
        Pose pose, from, target;
    };
    void Update(float seconds);
    void EnterState(int state, float fade);
    void EnterNextState();
    bool IsFulfilled(const AnimationTransition& transition) const;
    bool HasEnded() const;
    void FindParts();
    void AimAt(const AnimationState& state);
    const AnimationState& Playing() const { return loaded->states[size_t(state)].second; }
    void AddClip(const AnimationClip& clip, float weight);
    static void Show(Part& part, const Pose& last);
    void CallOut(double from);

    std::string animation;
    std::shared_ptr<const Animation> loaded;
    std::vector<Part> parts;
    std::vector<std::string> triggers;
    OrderedMap<bool> bools;
    OrderedMap<float> numbers;
    int state = -1;
    double time = 0;  // how far the state has played, in seconds of its clip
    float fade = 0, fadeLeft = 0;
};

}  // namespace harvale
