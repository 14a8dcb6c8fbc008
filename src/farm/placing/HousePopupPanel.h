#pragma once
/// Tells what the superhero house is for.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class HousePopupPanel : public SingletonMono<HousePopupPanel, Panel> {
    HARVALE_COMPONENT(HousePopupPanel)
public:
    void EnableHousePopupPanel() { Open(); }
    void DisableHousePopupPanel() { Close(); }
};

}  // namespace harvale
