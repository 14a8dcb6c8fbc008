#pragma once
/// Tells what the grazing area is for.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class GrazingAreaInfoPanel : public SingletonMono<GrazingAreaInfoPanel, Panel> {
    HARVALE_COMPONENT(GrazingAreaInfoPanel)
public:
    void EnableGrazingAreaInfoPanel() { Open(); }
    void DisableGrazingAreaInfoPanel() { Close(); }
};

}  // namespace harvale
