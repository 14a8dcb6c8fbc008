#pragma once
/// Keeps a panel that floats over the farm at the same size on the screen while the camera moves closer or away.

#include "engine/scene/Component.h"

namespace harvale {

class UIPanelScaller : public Component {
    HARVALE_COMPONENT(UIPanelScaller)
public:
    /// Lets the panel pop in anew, as when it has moved to another farm object.
    void ScalePopup();

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Routine PopIn();
    void FollowZoom();
    Vec3 SizeAt(float zoom) const { return defaultScale * (zoom / 180); }

    Vec3 defaultScale{1};
    float cameraZoom = 0;
    float popupDuration = 0.2F;  ///< seconds
    bool isPoppingIn = false;
    RoutineId poppingIn;
};

}  // namespace harvale
