#pragma once
/// Pops a panel open and shut: its size and transparency follow one curve.
///
///     panelAnimator->Show(holder);
///     panelAnimator->Hide(holder);
///
/// It also does so while the game is paused by a time scale of 0. Panels that build on the template `core/Panel` have
/// it on "Frame".

#include "engine/scene/Curve.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class PanelAnimator : public Component {
    HARVALE_COMPONENT(PanelAnimator)
public:
    /// True from full size on until the panel has nearly shrunk to nothing. Panels may set it.
    bool panelOpened = false;

    /// Opens the panel unless it is open. `holder` is what is hidden while it is closed; this may stand on it.
    void Show(Ref<GameObject> holder);
    /// Closes the panel when it is open or just opening, and hides the holder once that has been seen.
    void Hide(Ref<GameObject> holder, float secondsUntilHidden = 0.25F);

    // The motions alone. Closing does nothing until the panel has opened.
    void OpenAnimation();
    void CloseAnimation();

protected:
    void OnDisable() override;

private:
    Routine Open();
    Routine Close();
    Routine HideLater(Ref<GameObject> holder, float seconds);
    void HideAtOnce(const Ref<GameObject>& holder);
    void ShowAt(float time);

    Ref<CanvasGroup> panelCanvasGroup;  // on the own object; without one only the size changes
    /// Must reach exactly 1 at time 1, and be at most 0.1 at 0.25, when the holder is hidden.
    Curve animCurve{std::vector<Vec2>{{0, 0}, {0.25F, 0.08F}, {0.75F, 1.03F}, {1, 1}}};
    float speed = 3;      // of the curve's time, each second
    float shownTime = 0;  // the curve's time that the panel is at
    RoutineId opening, closing, hiding;
    Ref<GameObject> leavingHolder;  // what `hiding` will hide
    bool isClosing = false;
};

}  // namespace harvale
