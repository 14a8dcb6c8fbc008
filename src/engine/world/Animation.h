#pragma once
/// What a file under `assets/animations/` says: clips that move named parts, states that play them, and the triggers
/// that lead from one state to the next.
///
///     {"start": "Idle",
///      "clips": {"walk": {"seconds": 1, "tracks": [
///          {"parts": ["legLeft", "armRight"], "turnX": [[0, 0], [0.25, 30], [0.75, -30], [1, 0]]}]}},
///      "states": {"Idle": {}, "Walk": {"clip": "walk", "speed": 2}, "Jump": {"clip": "jump"}},
///      "transitions": [{"from": "Idle", "to": "Walk", "on": "Walk"}, {"from": "Jump", "to": "Idle", "atEnd": true}]}
///
/// Parts are children by name, "" the animated object itself. Turns (degrees) and moves (units) count from where the
/// part rests; for parts of models in the terms of their sheet: front +z, left hand +x. A file can build on another one
/// ("use": "animals") and replace its clips, states or transitions.

#include <memory>

#include "engine/scene/Curve.h"

namespace harvale {

struct AnimationTrack {
    std::vector<std::string> parts{""};
    Curve turnX, turnY, turnZ, moveX, moveY, moveZ;
    Curve scale;    ///< times the resting size
    Curve opacity;  ///< of an interface element with a `CanvasGroup`
    Curve shown;    ///< above 0.5 the part is active
    HARVALE_RECORD(AnimationTrack, parts, turnX, turnY, turnZ, moveX, moveY, moveZ, scale, opacity, shown)

    std::vector<int> places;  ///< of the parts in `Animation::parts`
};

/// A moment of a clip at which an operation of the animated object is called.
struct AnimationCall {
    float at = 0;
    std::string call;
    JsonValue argument;
    HARVALE_RECORD(AnimationCall, at, call, argument)
};

struct AnimationClip {
    float seconds = 1;
    bool loops = true;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationCall> calls;
    HARVALE_RECORD(AnimationClip, seconds, loops, tracks, calls)
};

/// One of several clips of a state, each fully there at its value of a number; between two values they mix.
struct AnimationBlend {
    float at = 0;
    std::string clip;
    HARVALE_RECORD(AnimationBlend, at, clip)

    const AnimationClip* found = nullptr;
};

struct AnimationState {
    std::string clip;    ///< "" rests
    std::string number;  ///< mixes the clips of `blend` instead
    std::vector<AnimationBlend> blend;
    float speed = 1;
    HARVALE_RECORD(AnimationState, clip, number, blend, speed)
};

/// All conditions that it names must hold.
struct AnimationTransition {
    std::string from;  ///< "" = from any other state
    std::string to;
    std::string on;         ///< a trigger, which this uses up
    std::string is, isNot;  ///< truths
    bool atEnd = false;     ///< only once the clip has played to its end
    float fade = 0.25F;     ///< seconds
    HARVALE_RECORD(AnimationTransition, from, to, on, is, isNot, atEnd, fade)

    int fromState = -1, toState = -1;
};

class Animation {
public:
    std::string start;
    OrderedMap<AnimationClip> clips;
    OrderedMap<AnimationState> states;
    std::vector<AnimationTransition> transitions;
    HARVALE_RECORD(Animation, start, clips, states, transitions)

    std::vector<std::string> parts;  ///< every name that a track uses

    int FindState(std::string_view name) const;
    bool UsesTrigger(std::string_view name) const;

    /// By file name, read once. Null, with a line in the log, when there is no such file or it makes no sense.
    static std::shared_ptr<const Animation> Load(const std::string& name);
    static std::shared_ptr<const Animation> Parse(const std::string& name, const JsonValue& text);
    static void SetFolder(std::string folder);

private:
    /// Turns names into places. A sentence when one leads nowhere.
    std::string Connect();
    std::string Connect(AnimationState& state);
};

}  // namespace harvale
