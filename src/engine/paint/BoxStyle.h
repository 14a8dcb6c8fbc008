#pragma once
/// How a box looks: the common ground of buttons, cards, panels, fields and pills.
///
/// From the outside in: a soft shadow, the lip (the thicker lower edge of what can be pressed), rings, the border, the
/// face with its two colours, and a light line along its top. `inset` says where the face stands in the control's
/// rectangle.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

struct BoxShadow {
    float depth = 0;  ///< how far the shadow is shifted down
    float blur = 0;   ///< units over which the shadow fades out
    Color color{0, 0, 0, 0};
};

struct BoxRing {
    float width = 0;
    Color color;
};

struct BoxStyle {
    static constexpr float PILL = 1e6f;  ///< a corner as round as the box allows

    Color first{0, 0, 0, 0}, last{0, 0, 0, 0};  ///< colours of the face, from top to bottom or left to right
    bool isHorizontal = false;
    Vec4 corners{0};   ///< radii: upper left, upper right, lower right, lower left
    Vec4 inset{0};     ///< left, lower, right, upper distance of the face from the rectangle
    float border = 0;  ///< width of the edge inside the face
    Color borderColor;
    float dash = 0;              ///< above 0 the border consists of dashes of this length
    std::vector<BoxRing> rings;  ///< around the face, the inner one first
    std::vector<BoxRing> frame;  ///< around the whole rectangle, for instance of a focused button
    float lip = 0;
    Color lipColor;
    float shine = 0;  ///< width of the light line along the top of the face
    Color shineColor;
    BoxShadow shadow;
    Color textColor;  ///< colour of texts and icons on the face

    /// The face of a control with this rectangle: labels and icons are centred in it.
    Rect Face(const Rect& control) const {
        return {control.x + inset.x, control.y + inset.y, control.width - inset.x - inset.z,
                control.height - inset.y - inset.w};
    }
};

}  // namespace harvale
