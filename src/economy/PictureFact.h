#pragma once
/// A line with a picture, a label and a value, such as "WAITING FOR WATER" and "3".

#include "engine/ui/Graphic.h"

namespace harvale {

/// Content of a `PictureFact`.
struct Fact {
    std::string picture;  ///< address of the picture, for `ImageLoadHelper`
    std::string label, value;
    bool operator==(const Fact&) const = default;
};

class PictureFact : public Component {
    HARVALE_COMPONENT(PictureFact)
public:
    void Show(const Fact& fact);

private:
    Needed<Image> factImg;
    Needed<Text> label, value;
};

}  // namespace harvale
