#pragma once
/// Makes its button open the web page where the player unlocks HVX.

#include "engine/scene/Component.h"

namespace harvale {

class HVXUnlock : public Component {
    HARVALE_COMPONENT(HVXUnlock)
public:
    void OpenHVXUnlock();

protected:
    void OnStart() override;
};

}  // namespace harvale
