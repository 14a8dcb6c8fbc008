#pragma once
/// A file under `assets/animations/`: clips that move named parts, states that play the clips, and triggers that lead
/// from one state to the next.
///
///     {"start": "Idle",
///      "clips": {"walk": {"seconds": 1, "tracks": [
///          {"parts": ["legLeft", "armRight"], "turnX": [[0, 0], [0.25, 30], [0.75, -30], [1, 0]]}]}},
///      "states": {"Idle": {}, "Walk": {"clip": "walk", "speed": 2}},
///      "transitions": [{"from": "Idle", "to": "Walk", "on": "Walk"}, {"from": "Walk", "to": "Idle", "atEnd": true}]}
///
/// Parts are children by name, "" the animated object itself. Turns (degrees) and moves (units) are added to the part's
/// rest pose. Parts of models use the axes of their sheet: front +z, left hand +x. A file can build on another one
/// ("use": "animals") and replace its clips, states or transitions.

#include <memory>

#include "engine/scene/Curve.h"

namespace harvale {

struct AnimationTrack {
    std::vector<std::string> parts{""};
    Curve turnX, turnY, turnZ, moveX, moveY, moveZ;
    Curve scale;    ///< factor on the resting size
    Curve opacity;  ///< for an interface element with a `CanvasGroup`
    Curve shown;    ///< above 0.5 the part is active
    HARVALE_RECORD(AnimationTrack, parts, turnX, turnY, turnZ, moveX, moveY, moveZ, scale, opacity, shown)

    std::vector<int> places;  ///< indices of the parts in `Animation::parts`
};

/// A moment of a clip at which an action of the animated object is called.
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

/// One of several clips that a state mixes by a number. When the number is `at`, the clip plays alone; between two of
/// these values, both clips are mixed.
struct AnimationBlend {
    float at = 0;
    std::string clip;
    HARVALE_RECORD(AnimationBlend, at, clip)

    const AnimationClip* found = nullptr;
};

struct AnimationState {
    std::string clip;    ///< "" for the clips of `blend`, or for the rest pose without any
    std::string number;  ///< name of the number that mixes the clips of `blend`
    std::vector<AnimationBlend> blend;
    float speed = 1;
    HARVALE_RECORD(AnimationState, clip, number, blend, speed)
};

/// A change of state, made once all the conditions that it names hold.
struct AnimationTransition {
    std::string from;  ///< "" = from any state
    std::string to;
    std::string on;         ///< a trigger that must be set; the transition uses it up
    std::string is, isNot;  ///< names of flags that must be true, or false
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

    std::vector<std::string> parts;  ///< names of all parts that the tracks use

    int FindState(std::string_view name) const;
    bool UsesTrigger(std::string_view name) const;

    /// Reads an animation by its file name, and keeps it. Null, with a line in the log, when the file is missing or
    /// makes no sense.
    static std::shared_ptr<const Animation> Load(const std::string& name);
    static std::shared_ptr<const Animation> Parse(const std::string& name, const JsonValue& text);
    static void SetFolder(std::string folder);

private:
    /// Numbers the parts, and looks up the clips and states that are given by name. Returns what is wrong, else "".
    std::string Connect();
    std::string Connect(AnimationState& state);
};

}  // namespace harvale
