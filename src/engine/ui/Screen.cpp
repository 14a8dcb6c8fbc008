#include "engine/ui/Screen.h"

#include <algorithm>

namespace harvale {
namespace {

/// Least width / height of a phone in landscape.
constexpr float phoneShape = 2;
/// Kept free at both ends of a phone, as a part of the screen's height.
constexpr float phoneMargin = 96.0F / 1080;

}  // namespace

Rect Screen::SafeArea() {
    const float margin = size.x >= size.y * phoneShape ? size.y * phoneMargin : 0;
    return {margin, 0, size.x - 2 * margin, size.y};
}

Mat4 Screen::ClipToPixels() {
    Mat4 matrix(1);
    matrix[0][0] = size.x / 2;
    matrix[1][1] = size.y / 2;
    matrix[3] = Vec4(size.x / 2, size.y / 2, 0, 1);
    return matrix;
}

}  // namespace harvale
