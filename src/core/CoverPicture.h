#pragma once
/// Fills a whole page with one of the game's own pictures, on screens of any shape: what does not fit is cut off.
///
///     {"rect": {}, "Image": {}, "CoverPicture": {"file": "title.png"}}      // assets/look/title.png
///
/// Pages share the picture: it stays in memory until the last of them is destroyed.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

class CoverPicture : public Component {
    HARVALE_COMPONENT(CoverPicture)
protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    std::string file;
};

}  // namespace harvale
