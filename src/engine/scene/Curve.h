#pragma once
/// An animation curve: keys with smooth slopes between them. In files: [[time, value], ...] or, with slopes of its own,
/// [time, value, slopeIn, slopeOut].

#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

class Curve {
public:
    struct Key {
        float time, value, slopeIn, slopeOut;
    };
    Curve() = default;
    /// Slopes follow the neighbouring keys; a key that is higher or lower than both its neighbours is flat.
    explicit Curve(std::vector<Vec2> points);
    explicit Curve(std::vector<Key> keys) : keys(std::move(keys)) {}

    /// The value at this time. Before the first key and after the last one, the value stays the same; an empty curve
    /// returns the time itself.
    float At(float time) const;
    bool IsEmpty() const { return keys.empty(); }
    const std::vector<Key>& Keys() const { return keys; }

private:
    std::vector<Key> keys;
};

bool ReadField(Curve& target, const JsonValue& value);
JsonValue WriteField(const Curve& value);

}  // namespace harvale
