#pragma once
/// A line that says how much of something there is: picture, name, number.

#include "engine/ui/Graphic.h"

namespace harvale {

/// What stands on such a line.
struct Fact {
    std::string picture;  ///< an address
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
