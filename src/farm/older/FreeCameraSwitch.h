#pragma once
/// Puts the free camera in the place of the farm's, and back. While the player walks behind the farmer both rest.

#include "engine/scene/GameObject.h"

namespace harvale {

class FreeCameraSwitch : public Component {
    HARVALE_COMPONENT(FreeCameraSwitch)
public:
    void Switch() { isOn = !isOn; }

protected:
    void OnFrame() override;

private:
    std::vector<Ref<GameObject>> freeCamera;  ///< with its pad
    bool isOn = false;
};

}  // namespace harvale
