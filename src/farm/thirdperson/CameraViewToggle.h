#pragma once
/// The button for the view behind the farmer and back. First one of its pictures fades into the other, then the view
/// changes.

#include "engine/ui/Canvas.h"

namespace harvale {

class CameraViewToggle : public Component {
    HARVALE_COMPONENT(CameraViewToggle)
public:
    bool isOn = false;  ///< the player walks behind the farmer

    /// Starts the change of the view, unless one is under way.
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
