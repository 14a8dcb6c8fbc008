#pragma once
/// The surface that interface elements are drawn on and tapped through.
///
/// On a screen canvas a place in the world is a pixel of the window, counted from the lower left corner; sizes and
/// anchors are in canvas units.

#include <optional>
#include <vector>

#include "engine/scene/RectTransform.h"

namespace harvale {

/// Elements below a canvas are laid out in its units: 1920 x 1080 fit into the window whatever its size. A canvas below
/// another one lifts its element above the rest when it overrides the order; such an element needs a `Raycaster` of its
/// own to stay tappable. A top canvas that code adds to an object takes the window's size at once: give one in the
/// world its own size after its mode.
class Canvas : public Component {
    HARVALE_COMPONENT(Canvas)
public:
    static constexpr Role role = Role::Canvas;
    using ListedAs = Canvas;

    enum class Mode { Screen, Camera, World };
    Mode mode = Mode::Screen;
    int order = 0;  ///< higher ones are in front
    bool overridesOrder = false;
    /// 0: as wide as the reference, 1: as high, 0.5: between. Below 0: whichever keeps all 1920 x 1080 visible.
    float match = -1;
    /// Bits of the extra texture coordinates that lifted rich text asks for; kept for whoever reads them back.
    int extraChannels = 0;

    bool IsRoot() const { return this == &Root(); }
    /// The canvas at the top of this one's tree: its mode holds for all below.
    const Canvas& Root() const;
    /// Pixels of the window per canvas unit. For canvases in the world 1.
    float Scale() const;
    /// The safe part of the screen in canvas units, against the lower left corner.
    Rect SafeArea() const;

    /// A point of the window, in pixels, on this canvas in the world.
    Vec3 ScreenToWorld(Vec2 pixels) const;
    Vec2 WorldToScreen(Vec3 point) const;
    /// From the world to clip space, as this canvas is seen.
    Mat4 View() const;

    /// A point of the window against the element's lower left corner, in canvas units. None when it lies behind the
    /// camera.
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
    int layerMode = 0;  // filled by Layers for the moment of sorting
    float layerDistance = 0;
};
HARVALE_ENUM(Canvas::Mode, Screen, Camera, World)

/// Lets presses reach the elements of its canvas.
class Raycaster : public Component {
    HARVALE_COMPONENT(Raycaster)
public:
    static constexpr Role role = Role::Raycaster;
};

/// Fades everything below it together, and can take it out of reach.
class CanvasGroup : public Component {
    HARVALE_COMPONENT(CanvasGroup)
public:
    static constexpr Role role = Role::CanvasGroup;
    float alpha = 1;  ///< values outside 0..1 count as the nearest of them
    bool interactable = true;
    bool takesTaps = true;
    bool isLeaving = false;  ///< looks as before, but its controls do nothing any more
    /// Seconds for which it fades in once its object is switched on, and is still seen to fade once that is switched
    /// off, though nothing can be pressed there any more.
    float comesFor = 0, lingersFor = 0;

    /// On its way between seen and unseen. Some rest half transparent, as their scene file says.
    bool IsFading() const { return alpha != alphaAtRest || Arrived() < 1; }
    /// How much of it is seen by now, 0 to 1, while its object is on or off.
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
    bool left = true, right = true, top = true, bottom = true;  ///< edges at which the area counts
    Vec4 margin{0};                                             ///< left, bottom, right, top: kept free inside the area
    float widest = 0;                                           ///< above 0 it stays in the middle of wider screens

protected:
    void OnEnable() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace harvale
