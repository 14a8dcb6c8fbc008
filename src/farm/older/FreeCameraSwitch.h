#pragma once
/// Switches between the farm's camera and the free one. Both are off while the player walks behind the farmer.

#include "engine/scene/GameObject.h"

namespace harvale {

class FreeCameraSwitch : public Component {
    HARVALE_COMPONENT(FreeCameraSwitch)
public:
    void Switch() { isOn = !isOn; }

protected:
    void OnFrame() override;

private:
    std::vector<Ref<GameObject>> freeCamera;  ///< the free camera and its pad
    bool isOn = false;
};

}  // namespace harvale
