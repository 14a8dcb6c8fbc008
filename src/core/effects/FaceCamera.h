#pragma once
/// Turns its object the way the shown camera looks, so that a flat sign is always seen from its front.

#include "engine/scene/Component.h"

namespace harvale {

class FaceCamera : public Component {
    HARVALE_COMPONENT(FaceCamera)
public:
    bool update = false;  ///< turns in every frame, not only when it is enabled
    bool updateZDepth = true;
    float zDepth = 0;  ///< how far before or behind its parent the object stands

protected:
    void OnEnable() override { Face(true); }
    void OnLateFrame() override;

private:
    void Face(bool setsDepth);
};

}  // namespace harvale
