#pragma once
/// A camera on a scene object: it looks along the object's forward axis. Several can be on at a time; the window shows
/// the one with the highest order.

#include "engine/scene/GameObject.h"
#include "engine/world/Geometry.h"

namespace harvale {

class CameraView : public Component {
    HARVALE_COMPONENT(CameraView)
public:
    using ListedAs = CameraView;

    float fieldOfView = 26;  ///< from the lower to the upper edge, in degrees
    float narrowest = 0;     ///< below this width / height, a window shows more above and below, not less at the sides
    float nearClip = 0.3F, farClip = 400;
    bool isPerspective = true;
    float height = 10;  ///< visible height in units, for a camera without perspective
    int order = 0;
    bool isMain = true;  ///< game code and presses on the world use the main camera

    /// The first main camera that is switched on; none when all are off.
    static Ref<CameraView> Main();
    /// The camera that the window shows.
    static Ref<CameraView> Shown();

    Mat4 WorldToCamera() const;
    Mat4 WorldToClip() const;
    /// Returns the point in pixels of the window, and in z its distance in front of the camera (below 0: behind it).
    Vec3 WorldToScreen(Vec3 point) const;
    /// The point that lies `screenPoint.z` in front of the camera under these pixels.
    Vec3 ScreenToWorld(Vec3 screenPoint) const;
    Ray RayThrough(Vec2 pixels) const;

private:
    Mat4 CameraToClip() const;
};

}  // namespace harvale
