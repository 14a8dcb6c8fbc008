#pragma once
/// On a button: opens the page where locked tokens are set free.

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
