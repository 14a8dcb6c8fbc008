#include "engine/world/Animation.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace harvale {
namespace {

std::string& Folder() {
    static std::string folder = "assets/animations";
    return folder;
}

std::optional<JsonValue> ReadDescription(const std::string& name) {
    const std::optional<std::string> text = ReadFile(fmt::format("{}/{}.json", Folder(), name));
    std::string error = "there is no such file";
    std::optional<JsonValue> read = text ? JsonValue::Parse(*text, &error) : std::nullopt;
    if (!read) Log::Error("Animation {}: {}", name, error);
    return read;
}

/// Fills in the file's base ("use") first, then the file itself.
bool Fill(Animation& animation, const JsonValue& text) {
    const std::string& base = text["use"].AsText();
    if (!base.empty()) {
        const std::optional<JsonValue> below = ReadDescription(base);
        if (!below || !Fill(animation, *below)) return false;
    }
    return TypeOf<Animation>().Read(&animation, text, {.failOnWrongKind = true});
}

}  // namespace

void Animation::SetFolder(std::string folder) {
    Folder() = std::move(folder);
}

int Animation::FindState(std::string_view name) const {
    for (size_t i = 0; i < states.size(); ++i) {
        if (states[i].first == name) return int(i);
    }
    return -1;
}

bool Animation::UsesTrigger(std::string_view name) const {
    return std::any_of(transitions.begin(), transitions.end(),
                       [&](const auto& transition) { return transition.on == name; });
}

std::shared_ptr<const Animation> Animation::Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Animation>> known;
    const auto found = known.find(name);
    if (found != known.end()) return found->second;
    const std::optional<JsonValue> text = ReadDescription(name);
    return known[name] = text ? Parse(name, *text) : nullptr;
}

std::shared_ptr<const Animation> Animation::Parse(const std::string& name, const JsonValue& text) {
    auto animation = std::make_shared<Animation>();
    std::string problem = Fill(*animation, text) ? animation->Connect() : "it does not fit";
    if (problem.empty()) return animation;
    Log::Error("Animation {}: {}", name, problem);
    return nullptr;
}

std::string Animation::Connect() {
    if (states.empty()) return "it has no states";
    for (auto& [name, clip] : clips) {
        for (AnimationTrack& track : clip.tracks) {
            for (const std::string& part : track.parts) {
                const auto place = std::find(parts.begin(), parts.end(), part);
                track.places.push_back(int(place - parts.begin()));
                if (place == parts.end()) parts.push_back(part);
            }
        }
    }
    for (auto& [name, state] : states) {
        if (std::string problem = Connect(state); !problem.empty()) return problem;
    }
    for (AnimationTransition& transition : transitions) {
        transition.fromState = FindState(transition.from);
        transition.toState = FindState(transition.to);
        if (transition.toState < 0) return fmt::format("there is no state \"{}\"", transition.to);
        if (transition.fromState < 0 && !transition.from.empty())
            return fmt::format("there is no state \"{}\"", transition.from);
    }
    return start.empty() || FindState(start) >= 0 ? "" : fmt::format("there is no state \"{}\"", start);
}

std::string Animation::Connect(AnimationState& state) {
    if (state.blend.empty() && !state.clip.empty()) state.blend.push_back({0, state.clip});
    for (AnimationBlend& blend : state.blend) {
        blend.found = FindIn(clips, blend.clip);
        if (!blend.found) return fmt::format("there is no clip \"{}\"", blend.clip);
    }
    return "";
}

}  // namespace harvale
