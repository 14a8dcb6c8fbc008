#pragma once
/// Shows some icons in turn in the image on its object, like a flip book.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class SpriteAnimator : public Component {
    HARVALE_COMPONENT(SpriteAnimator)
protected:
    void OnFrame() override;

private:
    std::vector<std::string> imageFrame;  ///< names of icons
    int currentFrame = 0;
    float timer = 0;
    float frameRate = 0.175F;  ///< seconds for each icon
};

}  // namespace harvale
