#pragma once
/// A flat rectangle with a surface that can flow: foam on water, a belt, rays of light.
///
///     {"name": "Foam", "PlaneView": {"size": [8, 4], "surface": "foam", "repeats": [4, 2], "flow": [0, 0.15]}}
///
/// It lies level and looks up; turn its object for a wall. Code that lets it flow by itself moves the `textureOffset`
/// of the `MeshView` beside it.

#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"

namespace harvale {

class PlaneView : public Component {
    HARVALE_COMPONENT(PlaneView)
public:
    Vec2 size{1};         ///< along x and z, in units
    std::string surface;  ///< `assets/surfaces/NAME.png`; "" for the plain colour
    Vec2 repeats{1};      ///< how often the surface lies on it
    Vec2 flow{0};         ///< surfaces a second
    Color color;
    bool isLit = true;

protected:
    void OnCreate() override;
    void OnFrame() override;
};

}  // namespace harvale
