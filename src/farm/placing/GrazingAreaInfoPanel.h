#pragma once
/// Tells what the grazing area is for.

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class GrazingAreaInfoPanel : public SingletonMono<GrazingAreaInfoPanel> {
    HARVALE_COMPONENT(GrazingAreaInfoPanel)
public:
    bool isOpened = false;

    void EnableGrazingAreaInfoPanel();
    void DisableGrazingAreaInfoPanel();

protected:
    void OnCreate() override;

private:
    Needed<GameObject> holder;
    Needed<PanelAnimator> animator;
};

}  // namespace harvale
