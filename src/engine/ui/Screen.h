#pragma once
/// The window as the interface sees it: its size, the part that no camera hole or rounded corner covers, and the camera
/// through which canvases in the 3D world are seen. The program and the shown camera set the values; all code may read
/// them.

#include "engine/base/Math.h"

namespace harvale {

class Screen {
public:
    /// In pixels.
    static Vec2 Size() { return size; }
    static void SetSize(Vec2 pixels) { size = pixels; }

    /// The part that no camera hole or rounded corner covers, in pixels from the lower left corner. Wide phone screens
    /// get a margin at both ends.
    static Rect SafeArea();

    /// From the 3D world to clip space, as the shown camera sees it. Set anew in each frame.
    static const Mat4& WorldToClip() { return worldToClip; }
    static void SetWorldToClip(const Mat4& matrix) { worldToClip = matrix; }

    /// From clip space to pixels of the window; divide by w.
    static Mat4 ClipToPixels();

private:
    static inline Vec2 size{1920, 1080};
    static inline Mat4 worldToClip{1};
};

}  // namespace harvale
