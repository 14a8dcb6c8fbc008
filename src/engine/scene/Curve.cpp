#include "engine/scene/Curve.h"

namespace harvale {

Curve::Curve(std::vector<Vec2> points) {
    const auto slope = [&](size_t i) { return (points[i + 1].y - points[i].y) / (points[i + 1].x - points[i].x); };
    for (size_t i = 0; i < points.size(); ++i) {
        float tangent = 0;
        if (points.size() > 1) {
            if (i == 0)
                tangent = slope(0);
            else if (i + 1 == points.size())
                tangent = slope(i - 1);
            else if (slope(i - 1) * slope(i) > 0)
                tangent = (slope(i - 1) + slope(i)) / 2;
        }
        keys.push_back({points[i].x, points[i].y, tangent, tangent});
    }
}

float Curve::At(float time) const {
    if (keys.empty()) return time;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    size_t i = 1;
    while (keys[i].time <= time) ++i;
    const Key &a = keys[i - 1], &b = keys[i];
    const float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
    return a.value * (2 * t3 - 3 * t2 + 1) + b.value * (3 * t2 - 2 * t3) +
           length * (a.slopeOut * (t3 - 2 * t2 + t) + b.slopeIn * (t3 - t2));
}

bool ReadField(Curve& target, const JsonValue& value) {
    if (!value.IsList()) return false;
    std::vector<Vec2> points;
    std::vector<Curve::Key> keys;
    for (const JsonValue& entry : value.Items()) {
        const auto& n = entry.Items();
        if (n.size() != 2 && n.size() != 4) return false;
        const auto number = [&](size_t i) { return float(n[i].AsNumber()); };
        points.emplace_back(number(0), number(1));
        if (n.size() == 4) keys.push_back({number(0), number(1), number(2), number(3)});
    }
    target = keys.size() == points.size() && !keys.empty() ? Curve(keys) : Curve(points);
    return true;
}

JsonValue WriteField(const Curve& value) {
    JsonValue::List keys;
    for (const Curve::Key& key : value.Keys()) {
        keys.push_back(JsonValue::List{double(key.time), double(key.value), double(key.slopeIn), double(key.slopeOut)});
    }
    return keys;
}

}  // namespace harvale
