#pragma once
/// The button that leads behind the farmer and back. One of its pictures gives way to the other; then the view changes.

#include "engine/ui/Canvas.h"

namespace harvale {

class CameraViewToggle : public Component {
    HARVALE_COMPONENT(CameraViewToggle)
public:
    bool isOn = false;  ///< the player walks behind the farmer

    /// Nothing while the last change is under way.
    void Switching();

protected:
    void OnStart() override { Show(isOn ? 1 : 0); }
    void OnFrame() override;

private:
    void ChangeView();
    void Show(float share);

    Needed<CanvasGroup> onIcon, offIcon;
    float speed = 4;  ///< changes a second
    bool switching = false;
    float t = 0;
};

}  // namespace harvale
