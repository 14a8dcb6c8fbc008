#pragma once
/// Elements of the interface and objects of the farm that a tutorial or tour points at. They may appear later, and come
/// and go.
///
///     points.Set(PointedElements::At({"ShopPanelUi.packsBtn"}));   // by their addresses (engine/host/Address.h)
///     points.Set({[assetId] { return CardOf(assetId); }});         // or by whatever finds them now

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class PointedElements {
public:
    /// Returns the element, or null while there is none. Called 4 times a second.
    using Finder = std::function<Ref<GameObject>()>;
    static std::vector<Finder> At(const std::vector<std::string>& addresses);

    void Set(std::vector<Finder> finders);
    /// The elements that can be seen in this frame. Those inside a list are scrolled into view.
    std::vector<Ref<GameObject>> Find();

private:
    struct Point {
        Finder find;
        Ref<GameObject> element;
    };
    void Look();
    std::vector<Point> points;
    double lookAgainAt = 0;
};

}  // namespace harvale
