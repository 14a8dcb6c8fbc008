#pragma once
/// A flat rectangle with a surface that can flow: foam on water, a belt, rays of light.
///
///     {"name": "Foam", "PlaneView": {"size": [8, 4], "surface": "foam", "repeats": [4, 2], "flow": [0, 0.15]}}
///
/// The plane lies flat and faces up; turn its object to make a wall. Code that moves the surface itself changes
/// `OwnMaterial().textureOffset` of the `MeshView` on the same object.

#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"

namespace harvale {

class PlaneView : public Component {
    HARVALE_COMPONENT(PlaneView)
public:
    Vec2 size{1};         ///< along x and z, in units
    std::string surface;  ///< `assets/surfaces/NAME.png`; "" for the plain colour
    Vec2 repeats{1};      ///< how often the surface repeats along x and z
    Vec2 flow{0};         ///< speed of the surface, in repeats a second
    Color color;
    bool isLit = true;

protected:
    void OnCreate() override;
    void OnFrame() override;
};

}  // namespace harvale
