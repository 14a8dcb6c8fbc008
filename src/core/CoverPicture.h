#pragma once
/// Fills a whole page with one of the game's own pictures, on screens of any shape: what does not fit is cut off.
///
///     {"rect": {}, "Image": {}, "CoverPicture": {"file": "title.png"}}      // assets/look/title.png
///
/// The picture is in memory only while the page shows.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

class CoverPicture : public Component {
    HARVALE_COMPONENT(CoverPicture)
protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    std::string file;
};

}  // namespace harvale
