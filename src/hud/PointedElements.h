#pragma once
/// Elements of the interface and objects of the farm that a tutorial or tour points at, by their addresses
/// (engine/host/Address.h). They may appear later, and come and go.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class PointedElements {
public:
    void Set(const std::vector<std::string>& addresses);
    /// Those that show in this frame. What a list hides comes into view.
    std::vector<Ref<GameObject>> Find();

private:
    struct Point {
        std::string address;
        Ref<GameObject> element;
    };
    void Look();
    std::vector<Point> points;
    double lookAgainAt = 0;
};

}  // namespace harvale
