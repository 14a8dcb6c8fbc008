#pragma once
/// Tells what the superhero house is for.

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class HousePopupPanel : public SingletonMono<HousePopupPanel> {
    HARVALE_COMPONENT(HousePopupPanel)
public:
    bool isOpened = false;

    void EnableHousePopupPanel();
    void DisableHousePopupPanel();

protected:
    void OnCreate() override;

private:
    Needed<GameObject> holder;
    Needed<PanelAnimator> animator;
};

}  // namespace harvale
