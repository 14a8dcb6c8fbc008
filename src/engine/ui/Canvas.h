#pragma once
/// The surface that interface elements are drawn on and tapped through.
///
/// On a screen canvas, world coordinates are pixels from the window's lower left corner; sizes and offsets are in
/// canvas units.

#include <optional>
#include <vector>

#include "engine/scene/RectTransform.h"

namespace harvale {

/// Elements below a canvas are laid out in canvas units. By default, 1920 x 1080 of them fit into any window. A nested
/// canvas that overrides the order is sorted by its own `order`; it needs a `Raycaster` of its own to stay tappable. A
/// root canvas that code adds takes the window's size at once. For a canvas in the world, set the mode first, then the
/// size.
class Canvas : public Component {
    HARVALE_COMPONENT(Canvas)
public:
    static constexpr Role role = Role::Canvas;
    using ListedAs = Canvas;

    enum class Mode { Screen, Camera, World };
    Mode mode = Mode::Screen;
    int order = 0;  ///< a higher one is in front of other canvases with the same mode
    bool overridesOrder = false;
    /// Size of a canvas unit. 0: the window is 1920 units wide, 1: it is 1080 units high, 0.5: between the two. Below
    /// 0: the smaller unit of the two, so that 1920 x 1080 units always fit.
    float match = -1;
    /// Bits for extra texture coordinates, which `LiftElement` sets. Drawing ignores them.
    int extraChannels = 0;

    bool IsRoot() const { return this == &Root(); }
    /// The canvas at the top of this one's tree: its mode holds for all below.
    const Canvas& Root() const;
    /// Pixels of the window per canvas unit. For canvases in the world 1.
    float Scale() const;
    /// The part of the screen that no camera hole or rounded corner covers, in canvas units from the lower left corner.
    Rect SafeArea() const;

    /// World coordinates of the point on this canvas that is seen at a pixel of the window.
    Vec3 ScreenToWorld(Vec2 pixels) const;
    Vec2 WorldToScreen(Vec3 point) const;
    /// Matrix from world coordinates to clip space with which this canvas is drawn.
    Mat4 View() const;

    /// Converts a point of the window into canvas units from the element's lower left corner. None when that point lies
    /// behind the camera, or the element is seen edge-on.
    static std::optional<Vec2> PointOn(const RectTransform& element, Vec2 pixels);

    /// Canvases that are drawn on their own, the rear one first: those in the world, then those of the camera, then
    /// those of the screen, each by their order.
    static const std::vector<Canvas*>& Layers();
    /// Gives screen canvases the size of the window.
    static void FitToScreen();

    static constexpr Vec2 reference{1920, 1080};

protected:
    void OnEnable() override { Fit(); }

private:
    float ScaleFor(Vec2 pixels) const;
    void Fit();

    Vec2 fittedSize{0};
    float fittedMatch = 0;
    int layerMode = 0;  // sort key, set by `Layers`
    float layerDistance = 0;
};
HARVALE_ENUM(Canvas::Mode, Screen, Camera, World)

/// Lets presses reach the elements of its canvas.
class Raycaster : public Component {
    HARVALE_COMPONENT(Raycaster)
public:
    static constexpr Role role = Role::Raycaster;
};

/// Fades everything below it together. Can also disable the controls there, or let taps pass through.
class CanvasGroup : public Component {
    HARVALE_COMPONENT(CanvasGroup)
public:
    static constexpr Role role = Role::CanvasGroup;
    float alpha = 1;  ///< values outside 0..1 count as the nearest of them
    bool interactable = true;
    bool takesTaps = true;
    bool isLeaving = false;  ///< set while closing: looks as before, but its controls do nothing
    /// Seconds to fade in after its object is activated, and to fade out after it is deactivated. While it fades out,
    /// it takes no presses.
    float comesFor = 0, lingersFor = 0;

    /// Compares with the alpha of the scene file: some groups rest half transparent.
    bool IsFading() const { return alpha != alphaAtRest || Arrived() < 1; }
    /// Opacity during the fade-in, 0 to 1, and during the fade-out, 1 to 0.
    float Arrived() const;
    float Remains() const;
    static bool IsAnyLingering();

protected:
    void OnCreate() override { alphaAtRest = alpha; }
    void OnEnable() override;
    void OnDisable() override;

private:
    float alphaAtRest = 1;
    double arrivesAt = 0, goneAt = 0;  // in real seconds
};

/// Keeps its rectangle inside the screen's safe area. Its parent must fill the canvas.
class SafeAreaFitter : public Component {
    HARVALE_COMPONENT(SafeAreaFitter)
public:
    bool left = true, right = true, top = true, bottom = true;  ///< edges kept in the safe area; others ignore it
    Vec4 margin{0};                                             ///< free space at the left, bottom, right and top
    float widest = 0;                                           ///< largest width, centred on wider screens; 0: any

protected:
    void OnEnable() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace harvale
